#pragma once

namespace game {

class MotionAnimationHelper;
struct CharacterCombatConfig;

/// Attacks, weapons in the hand, flinching and falling: triggers of the whole body, and the upper body's layers that
/// fade in and out over it. The animation view owns it.
class CombatAnimationHelper final : public Object {
public:
    CombatAnimationHelper(Ref<Animator> animator, Ref<CharacterModel> model, Ref<MotionAnimationHelper> motion);
    void Subscribe();
    void Unsubscribe();
    void SetAnimator(Ref<Animator> animator);

private:
    void OnRangeAttackEnter();
    void OnMeleeAttackEnter();
    void OnMeleeAttackStateEnter();
    void OnMeleeAttackStateExit();
    void OnRangeAttackStateExit();
    void OnRangeAttackStageExit();
    void OnDamaged();
    void OnHealthOver();
    void OnRestore();
    void OnMeleeAttackAnimEnd();
    void SetSwinging(bool isSwinging);
    void OnMoveAccordingEnemy(Vector3 direction, float pressForce);
    void NextShootType();

    /// A blow in motion is the upper body's alone, one on the spot the whole body's.
    void ApplyMeleeAttackLayerByMotion();
    void FadeLayer(int layer, bool isOn, float seconds);
    void SetAttackLayer(bool isOn);
    void SetDamagedLayer(bool isOn);
    void SetWeaponLayer(bool isOn, bool isSmooth);
    void CalmLegs();
    void WriteStrafe(float ahead, float aside);
    void Reset(bool rebinds);
    const CharacterCombatConfig& Config() const;

    Ref<Animator> _animator;
    Ref<CharacterModel> _model;
    Ref<MotionAnimationHelper> _motion;
    Subscriptions _subscriptions;
    std::array<Tween, 4> _layerTweens;  // by layer; the first is that of the legs
    Tween _shootTween;
    TimerHandle _attackDelay;
    bool _isInMeleeAttackState = false;
    bool _isSwinging = false;
    float _ahead = 0;
    float _aside = 0;
    float _lastFlinch = -1e9f;
    int _shootType = 0;
    int _attackType = 1;
};

}  // namespace game
