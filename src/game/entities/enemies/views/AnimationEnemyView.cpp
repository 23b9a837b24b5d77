/*
 * Translates the model's events into parameters and triggers of the enemy's animator. A flag for
 * motion splits the tick: a walking enemy blends its speed parameter, a standing one counts down
 * to its next idle action. Which clips an enemy shows comes from counters shared by all enemies,
 * while the order of its melee attacks is then its own. The events that clips send back go the
 * other way, through a separate view whose operations are made callable by name here.
 */
#include "game/entities/enemies/views/AnimationEnemyView.h"

#include "engine/navigation/PathAgent.h"
#include "game/entities/enemies/EnemyConfig.h"
#include "game/entities/enemies/EnemyData.h"

namespace game {

DEFINE_REFLECTION(AnimationEnemyView, NoBase, _animatorVariants, _idleActionScheduler)
REGISTER_TYPE(AnimationEnemyView);
REGISTER_TYPE(AnimationEventsEnemyView);
// The clips call these by name, so a renamed operation needs its clips changed as well.
CALLABLE(AnimationEventsEnemyView, CallAppearedEvent, CallMeleeAttackStartHit, CallMeleeAttackEndHit);
CALLABLE(AnimationEventsEnemyView, CallAttackCompleteEvent, SetShootState, CallTakeOutRangeWeapon);
CALLABLE(AnimationEventsEnemyView, CallTakeDownRangeWeapon, RangeWeaponAmmoThrow, RangeWeaponAmmoSet, ReloadEnd);
CALLABLE(AnimationEventsEnemyView, OnRangeWeaponSlide);

namespace {

constexpr int DamageLayer = 1;

/// The next of so many variants; a counter is shared by all enemies.
int NextDistributed(int& counter, int count) { return count < 2 ? 0 : counter++ % count; }

// Never set back here, so the sequence runs on from one enemy to the next: with three variants
// they get 0, 1, 2 and then 0 again. A kind with a single variant does not use up a number.
int meleeAttackCounter = 0;
int idleCounter = 0;
int walkCycleCounter = 0;
int idleActionCounter = 0;

}  // namespace

// Variants

void EnemyAnimatorVariantsBlock::RandomizeVariantParams(Animator& animator) {
    // Kept, because AdvanceMeleeAttack goes on from this index.
    _currentMeleeAttackIndex = NextDistributed(meleeAttackCounter, _meleeAttackAnimationCount);
    animator.SetFloat("MeleeAttackId", static_cast<float>(_currentMeleeAttackIndex));
    animator.SetFloat("IdleType", static_cast<float>(NextDistributed(idleCounter, _idleAnimationCount)));
    AdvanceIdleAction(animator);
    // One of eight steps, 0, 0.125 and so on up to 0.875; the ninth enemy gets 0 again. It is only
    // stored here and reaches the animator through ApplyPersistentParams.
    _walkingCycleOffset = static_cast<float>(NextDistributed(walkCycleCounter, 8)) / 8;
}

void EnemyAnimatorVariantsBlock::ApplyPersistentParams(Animator& animator) const {
    animator.SetFloat("WalkingType", _walkingCycleOffset);
    animator.SetFloat("SpeedMultiplier", 1);
}

void EnemyAnimatorVariantsBlock::AdvanceMeleeAttack(Animator& animator) {
    // Counts for this enemy alone, so it goes through its attacks in order: of three, 2 is
    // followed by 0. The lower bound of 1 keeps a count of zero from dividing by zero.
    _currentMeleeAttackIndex = (_currentMeleeAttackIndex + 1) % std::max(1, _meleeAttackAnimationCount);
    animator.SetFloat("MeleeAttackId", static_cast<float>(_currentMeleeAttackIndex));
}

void EnemyAnimatorVariantsBlock::AdvanceIdleAction(Animator& animator) const {
    animator.SetFloat("IdleActionType",
                      static_cast<float>(NextDistributed(idleActionCounter, _idleActionAnimationCount)));
}

void EnemyIdleActionScheduler::Initialize() {
    // A fresh draw for each wait, so enemies that began together drift apart.
    _left = Random::Shared().Range(_minDelay, _maxDelay);
    _isActive = true;
}

bool EnemyIdleActionScheduler::Tick(float seconds) {
    // A stopped scheduler does not count down at all, since the first test ends the condition.
    // With 0.01 seconds left, a tick of 0.02 makes the action due.
    if (!_isActive || (_left -= seconds) > 0) return false;
    Initialize();
    return true;
}

// The figure

void AnimationEnemyView::OnInitializing() {
    // Inactive children are searched too, so a figure that is switched off is still found.
    _enemyAnimator = Owner().GetBelow<Animator>(Inactive::Include);
    _agentAIPath = Owner().Get<PathAgent>();
    OnInit();
}

void AnimationEnemyView::OnSubscribeEvents() {
    using Self = AnimationEnemyView;
    const auto trigger = [this](AnimatorId name) {
        // The name is captured by value, because the handler runs long after this function has
        // returned.
        return Bind(this, [this, name] { _enemyAnimator->SetTrigger(name); });
    };
    subscriptions.Add(Model->OnInit, Bind<&Self::OnInit>(this));
    subscriptions.Add(Model->OnWaveAwaitSpawn, Bind<&Self::OnInit>(this));
    subscriptions.Add(Model->OnStartMotion, Bind<&Self::OnStartMotion>(this));
    subscriptions.Add(Model->OnStopMotion, Bind<&Self::OnStopMotion>(this));
    subscriptions.Add(Model->OnDead, Bind<&Self::HandleDead>(this));
    subscriptions.Add(Model->OnAppear, Bind<&Self::OnAppear>(this));
    subscriptions.Add(Model->OnAppeared, Bind<&Self::OnAppeared>(this));
    subscriptions.Add(Model->OnClimbFence, trigger("Fence"));
    subscriptions.Add(Model->OnClimbFenceOver, Bind<&Self::OnClimbFenceOver>(this));

    subscriptions.Add(Model->OnTargetMeleeAttack, trigger("Attack"));
    subscriptions.Add(Model->OnTargetAttackOver, trigger("AttackOver"));
    subscriptions.Add(Model->OnCharacterAttackComplete,
                      Bind(this, [this] { _animatorVariants.AdvanceMeleeAttack(*_enemyAnimator); }));
    // The direction only sets a parameter; the trigger for the reaction comes with OnDamaged.
    subscriptions.Add(Model->OnPush, Bind<&Self::OnPush>(this));
    subscriptions.Add(Model->OnDamaged, Bind<&Self::OnDamaged>(this));
    subscriptions.Add(Model->OnDamagedOver, Bind<&Self::OnDamagedOver>(this));

    subscriptions.Add(Model->OnRangeAttackEnter, Bind<&Self::OnRangeAttackEnter>(this));
    subscriptions.Add(Model->OnRangeAttackStateExit, Bind<&Self::OnRangeAttackStateExit>(this));
    subscriptions.Add(Model->OnAskedForShootAnim, trigger("Shoot"));
    subscriptions.Add(Model->OnMoveEnemyAnimEvent, Bind<&Self::OnMoveSquadAccordingEnemy>(this));
    subscriptions.Hear<TickData>(*_messagingService, Bind<&Self::HandleTick>(this));
}

void AnimationEnemyView::OnInit() {
    OnStopMotion();
    // Must come before the persistent parameters, which hand on the walking offset drawn here.
    _animatorVariants.RandomizeVariantParams(*_enemyAnimator);
    _animatorVariants.ApplyPersistentParams(*_enemyAnimator);
}

// Only the persistent parameters are set again; the variants drawn for this enemy stay, so it does
// not change its manner halfway.
void AnimationEnemyView::OnClimbFenceOver() { _animatorVariants.ApplyPersistentParams(*_enemyAnimator); }

// Walking and standing

void AnimationEnemyView::OnStartMotion() {
    _idleActionScheduler.Stop();
    // A trigger left over from the last fight could otherwise start a blow while it walks.
    _enemyAnimator->ResetTrigger("Attack");
    _enemyAnimator->ResetTrigger("AttackOver");
    _enemyAnimator->SetBool("IsInAttack", false);
    _enemyAnimator->SetBool("Motion", true);
    _isMotionActive = true;
}

void AnimationEnemyView::OnStopMotion() {
    _idleActionScheduler.Initialize();
    _enemyAnimator->SetBool("Motion", false);
    // The next walk blends in from standing instead of from the old pace.
    _lastCoef = 0;
    _isMotionActive = false;
}

void AnimationEnemyView::HandleTick(const TickData& tick) {
    // The idle countdown rests while the enemy walks; OnStopMotion starts it anew.
    if (_isMotionActive) return SetSmoothEnemySpeed(tick.Delta);
    if (!_idleActionScheduler.Tick(tick.Delta)) return;
    _animatorVariants.AdvanceIdleAction(*_enemyAnimator);
    _enemyAnimator->SetTrigger("IdleAction");
}

void AnimationEnemyView::SetSmoothEnemySpeed(float seconds) {
    const EnemyMotionBlock& config = Model->EnemyConfig().Motion;
    const float speed = _agentAIPath->Velocity().Length();
    // The agent's speed is smoothed first: a smoothing speed of 10 and a tick of 0.02 close 0.2 of
    // the gap.
    _smoothedVelocity = Lerp(_smoothedVelocity, speed, config.VelocitySmoothingSpeed * seconds);
    // The share of full pace, at most 1: a smoothed 1.5 against an override value of 3 gives 0.5.
    const float target = Clamp01(_smoothedVelocity / Model->EnemyData()->MaxSpeedOverrideValue);
    // Setting off and slowing down have rates of their own, chosen by whether the blend has to
    // rise or fall.
    const float rate = _lastCoef < target ? config.SpeedUpBlendLerp : config.SpeedDownBlendLerp;
    _lastCoef = Lerp(_lastCoef, target, rate * seconds);
    _enemyAnimator->SetFloat("Speed", _lastCoef);
}

void AnimationEnemyView::OnAppear() {
    // An idle action must not break into the appearance; OnAppeared starts the countdown again.
    _idleActionScheduler.Stop();
    if (Model->AppearType == EnemyAppearType::Floor) {
        _enemyAnimator->SetTrigger("FloorAppear");
    } else {
        _enemyAnimator->SetTrigger("Appear");
    }
}

void AnimationEnemyView::OnAppeared() {
    _idleActionScheduler.Initialize();
    // A random value keeps enemies that appeared together from moving in step.
    _enemyAnimator->JumpTo(Random::Shared().Range(0.f, 1.f), 0);
}

// Blows

void AnimationEnemyView::OnPush(PushDirection direction) {
    _enemyAnimator->SetInt("DamageType", static_cast<int>(direction));
}

void AnimationEnemyView::OnDamaged() {
    const EnemyDamageReceiveConfig& config = Model->EnemyConfig().EnemyDamageReceive;
    // The fade of an earlier hit would pull down the weight set next.
    _damageLayer.Kill();
    _enemyAnimator->SetLayerWeight(DamageLayer, config.DamageLayerWeight);
    _enemyAnimator->SetTrigger("Damage");
    _enemyAnimator->SetTrigger("DamageLayer");
    // A slowed enemy keeps the multiplier it has.
    if (!Model->IsSlowDown) _enemyAnimator->SetFloat("SpeedMultiplier", config.DamageSpeedCoef);
}

void AnimationEnemyView::OnDamagedOver() {
    _damageLayer.Kill();
    // Fades from the present weight, so the layer does not jump when the hit ends.
    _damageLayer =
        Tween::Value(_enemyAnimator->LayerWeight(DamageLayer), 0.f,
                     Model->EnemyConfig().EnemyDamageReceive.DamageLayerFadeOutDuration,
                     Bind(this, [this](float weight) { _enemyAnimator->SetLayerWeight(DamageLayer, weight); }))
            .SetEase(Ease::InSine);
    _enemyAnimator->SetFloat("SpeedMultiplier", 1);
}

void AnimationEnemyView::HandleDead() {
    // With the flag off and the scheduler stopped, ticks no longer touch the animator.
    _isMotionActive = false;
    _idleActionScheduler.Stop();
    _damageLayer.Kill();
    // Otherwise the reaction to the last hit would stay laid over the death.
    _enemyAnimator->SetLayerWeight(DamageLayer, 0);
    _enemyAnimator->SetBool("Motion", false);
    _enemyAnimator->SetFloat("DeadDirection", static_cast<float>(Random::Shared().Range(0, 3)));
    _enemyAnimator->SetTrigger("Dead");
}

// Guns

void AnimationEnemyView::OnRangeAttackEnter() {
    // Set before the triggers, so that the weapon's clips are chosen from the right set.
    _enemyAnimator->SetInt("AnimationSetIndex", Model->AnimationSetIndex);
    _enemyAnimator->SetBool("IsInAttack", true);
    _enemyAnimator->SetTrigger("RangeWeaponTakeOut");
    _enemyAnimator->SetTrigger("RangeAttackEnter");
}

void AnimationEnemyView::OnRangeAttackStateExit() {
    _enemyAnimator->SetBool("IsInAttack", false);
    _enemyAnimator->SetTrigger("RangeWeaponPutDown");
}

void AnimationEnemyView::OnMoveSquadAccordingEnemy(Vector3 direction) {
    // Turned into the body's own axes, so the aim depends on where the target is relative to the
    // enemy and not on the world.
    const Vector3 local = Owner().Transform().ToLocalDirection(direction);
    // The event carries no time of its own, hence the clock. A blend value of 5 and a frame of
    // 0.02 seconds move the aim by a tenth of the gap.
    const float part = Model->EnemyConfig().Combat.AttackBlendValue * Clock::Delta();
    _verticalShooting = Lerp(_verticalShooting, local.X, part);
    _horizontalShooting = Lerp(_horizontalShooting, local.Z, part);
    _enemyAnimator->SetBool("IsInAttack", true);  // whoever sets out leaves it
    _enemyAnimator->SetFloat("ShootHorizontal", _horizontalShooting);
    _enemyAnimator->SetFloat("ShootVertical", _verticalShooting);
}

}  // namespace game
