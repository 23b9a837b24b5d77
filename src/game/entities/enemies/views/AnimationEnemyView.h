#pragma once

#include "game/core/Ticks.h"
#include "game/entities/enemies/model/GeneralEnemyView.h"

namespace game {

/// Gives neighbours different clips: each one gets the next variant, across all enemies.
class EnemyAnimatorVariantsBlock final {
public:
    void RandomizeVariantParams(Animator& animator);
    /// What must hold again after the animator was put back.
    void ApplyPersistentParams(Animator& animator) const;
    void AdvanceMeleeAttack(Animator& animator);
    void AdvanceIdleAction(Animator& animator) const;

private:
    int _meleeAttackAnimationCount = 1;
    int _idleAnimationCount = 1;
    int _idleActionAnimationCount = 1;
    int _currentMeleeAttackIndex = 0;
    float _walkingCycleOffset = 0;

public:
    REFLECT(EnemyAnimatorVariantsBlock, _meleeAttackAnimationCount, _idleAnimationCount, _idleActionAnimationCount)
};

/// When a standing enemy does something besides swaying.
class EnemyIdleActionScheduler final {
public:
    void Initialize();
    void Stop() { _isActive = false; }
    /// True when one is due.
    bool Tick(float seconds);

private:
    float _minDelay = 5;  // seconds
    float _maxDelay = 10;
    float _left = 0;
    bool _isActive = false;

public:
    REFLECT(EnemyIdleActionScheduler, _minDelay, _maxDelay)
};

/// Tells the enemy's state graph what the enemy does.
class AnimationEnemyView final : public GeneralEnemyView {
public:
    void Construct(IMessagingService& messagingService) { _messagingService = &messagingService; }

    void OnInitializing() override;
    void OnSubscribeEvents() override;
    DECLARE_REFLECTION(AnimationEnemyView)

private:
    void OnInit();
    void OnStartMotion();
    void OnStopMotion();
    void OnAppear();
    void OnAppeared();
    void OnPush(PushDirection direction);
    void OnDamaged();
    void OnDamagedOver();
    void OnRangeAttackEnter();
    void OnRangeAttackStateExit();
    void OnClimbFenceOver();
    void OnMoveSquadAccordingEnemy(Vector3 direction);
    void HandleDead();
    void HandleTick(const TickData& tick);
    void SetSmoothEnemySpeed(float seconds);

    EnemyAnimatorVariantsBlock _animatorVariants;
    EnemyIdleActionScheduler _idleActionScheduler;
    Ref<Animator> _enemyAnimator;
    Ref<PathAgent> _agentAIPath;
    IMessagingService* _messagingService = nullptr;
    Tween _damageLayer;
    float _smoothedVelocity = 0;
    float _lastCoef = 0;
    bool _isMotionActive = false;
    float _verticalShooting = 0;
    float _horizontalShooting = 0;
};

/// Beside the figure's animator: turns the events of its clips into those of the model. The names of the operations are
/// written in the clips.
class AnimationEventsEnemyView final : public GeneralEnemyView {
public:
    void CallAppearedEvent() { Model->CallAppearedEvent(); }
    void CallMeleeAttackStartHit() { Model->CallEnemyMeleeHitStartEvent(); }
    void CallMeleeAttackEndHit() { Model->CallEnemyMeleeHitEndEvent(); }
    void CallAttackCompleteEvent() { Model->CallCharacterAttackCompleteEvent(); }
    void SetShootState() { Model->CallChangeShootingState(true); }
    void CallTakeOutRangeWeapon() { Model->CallTakeOutRangeWeaponEvent(); }
    void CallTakeDownRangeWeapon() { Model->CallTakeDownRangeWeaponEvent(); }
    void RangeWeaponAmmoThrow() { Model->CallOnAmmoThrowEvent(); }
    void RangeWeaponAmmoSet() { Model->CallOnAmmoSetEvent(); }
    void ReloadEnd() { Model->CallReloadAnimationEnd(); }
    void OnRangeWeaponSlide() { Model->CallSlideUseEvent(); }

    REFLECT(AnimationEventsEnemyView)
};

}  // namespace game
