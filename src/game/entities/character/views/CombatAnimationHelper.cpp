/*
 * Turns the character model's combat events into animator triggers, parameters and layer weights.
 * Subscribe ties the events to handlers; those that begin a fight settle the motion state, set
 * triggers and raise layers, and those that end it lower the layers again. Layer changes during a
 * fight go through FadeLayer, which keeps one tween per layer, while swing and melee state
 * together decide the attack layer. Reset brings tweens, flags and parameters back to rest, and
 * serves unsubscribing, a change of animator, death and return alike.
 */
#include "game/entities/character/views/CombatAnimationHelper.h"

#include "game/entities/character/CharacterConfig.h"
#include "game/entities/character/model/CharacterModel.h"
#include "game/entities/character/views/CharacterAnimatorInfo.h"
#include "game/entities/character/views/MotionAnimationHelper.h"

namespace game {

using Keys = CharacterAnimatorInfo::Keys;
using Layers = CharacterAnimatorInfo::Layers;

namespace {
// Blow types run from 0 to 2 and shot types from 0 to 5. As _attackType starts at 1, the blows go
// on with 2, 0, 1.
constexpr int BlowCount = 3;
constexpr int ShotCount = 6;
constexpr int AllLayers[] = {Layers::Attack, Layers::WeaponHandle, Layers::Damaged};
}  // namespace

CombatAnimationHelper::CombatAnimationHelper(Ref<Animator> animator, Ref<CharacterModel> model,
                                             Ref<MotionAnimationHelper> motion)
    : _animator(std::move(animator)), _model(std::move(model)), _motion(std::move(motion)) {
    for (const int layer : AllLayers) _animator->SetLayerWeight(layer, 0);
}

const CharacterCombatConfig& CombatAnimationHelper::Config() const { return _model->CharacterConfig().CharacterCombat; }

void CombatAnimationHelper::Subscribe() {
    using Self = CombatAnimationHelper;
    const auto trigger = [this](AnimatorId name) { return Bind(this, [this, name] { _animator->SetTrigger(name); }); };
    CharacterModel& model = *_model;
    // Only the smoothed values are cleared, not the animator's parameters: the next
    // OnMoveAccordingEnemy blends from zero and writes them.
    _subscriptions.Add(model.OnStartAttackMotion, Bind(this, [this] { _ahead = _aside = 0; }));
    _subscriptions.Add(model.OnMoveAccordingEnemy, Bind<&Self::OnMoveAccordingEnemy>(this));
    _subscriptions.Add(model.OnMoveEnemyAnimEvent,
                       Bind(this, [this](Vector3 direction) { OnMoveAccordingEnemy(direction, 1); }));
    _subscriptions.Add(_motion->OnMotionChanged, Bind<&Self::ApplyMeleeAttackLayerByMotion>(this));

    _subscriptions.Add(model.OnRangeAttackEnter, Bind<&Self::OnRangeAttackEnter>(this));
    _subscriptions.Add(model.OnRangeAttackStateEnter, Bind(this, [this] {
                           // A shot asked for earlier but not yet played must not go off as soon
                           // as the state begins.
                           _animator->ResetTrigger(Keys::Shoot);
                           SetDamagedLayer(true);
                           SetAttackLayer(true);
                       }));
    _subscriptions.Add(model.OnRangeAttackStateExit, Bind<&Self::OnRangeAttackStateExit>(this));
    _subscriptions.Add(model.OnRangeAttackStageExit, Bind<&Self::OnRangeAttackStageExit>(this));
    _subscriptions.Add(model.OnIsRangeEnterQuickChange,
                       Bind(this, [this](bool isQuick) { _animator->SetBool(Keys::IsRangeEnterQuick, isQuick); }));
    _subscriptions.Add(model.OnAskedForShootAnim, trigger(Keys::Shoot));
    _subscriptions.Add(model.OnNextShootAnimType, Bind<&Self::NextShootType>(this));

    _subscriptions.Add(model.OnMeleeAttackEnter, Bind<&Self::OnMeleeAttackEnter>(this));
    _subscriptions.Add(model.OnMeleeAttackStateEnter, Bind<&Self::OnMeleeAttackStateEnter>(this));
    _subscriptions.Add(model.OnMeleeAttackStateExit, Bind<&Self::OnMeleeAttackStateExit>(this));
    _subscriptions.Add(model.OnAskedForMeleeAttackAnimStart, Bind(this, [this] { SetSwinging(true); }));
    _subscriptions.Add(model.OnAskedForMeleeAttackAnimStop, Bind(this, [this] { SetSwinging(false); }));
    _subscriptions.Add(model.OnMeleeAttackAnimEnd, Bind<&Self::OnMeleeAttackAnimEnd>(this));

    _subscriptions.Add(model.OnWeaponEventStart, Bind(this, [this] {
                           // The scene's weapon layer comes on at once, without a fade, so that
                           // the pick-up shows from its first frame; it fades out when the event
                           // is over.
                           SetWeaponLayer(true, false);
                           _animator->SetTrigger(Keys::PistolPickUpScene);
                       }));
    _subscriptions.Add(model.OnWeaponEventOver, Bind(this, [this] { SetWeaponLayer(false, true); }));
    _subscriptions.Add(model.OnDamaged, Bind<&Self::OnDamaged>(this));
    _subscriptions.Add(model.OnHealthOver, Bind<&Self::OnHealthOver>(this));
    _subscriptions.Add(model.OnRestore, Bind<&Self::OnRestore>(this));
}

void CombatAnimationHelper::Unsubscribe() {
    // Events are cut off before the reset, so that no handler can raise a layer or set a trigger
    // again afterwards.
    _subscriptions.Clear();
    Reset(false);
}

// Tweens and handlers reach the animator through _animator, so after the swap they would write to
// the new one. Reset kills the running tweens and puts the new animator at rest, without rebinding
// it.
void CombatAnimationHelper::SetAnimator(Ref<Animator> animator) {
    _animator = std::move(animator);
    Reset(false);
}

void CombatAnimationHelper::OnRangeAttackEnter() {
    _motion->SetMotionState(_model->IsMotion);
    _animator->SetInt(Keys::AnimationSetIndex, _model->AnimationSetIndex);
    SetWeaponLayer(true, true);
    _animator->ResetTrigger(Keys::RangeWeaponPutDown);  // of a fight that ended in the same frame
    _animator->SetTrigger(Keys::RangeWeaponTakeOut);
    _animator->SetTrigger(Keys::RangeAttackEnter);
    _motion->ResetMotionTrigger();
    _animator->SetTrigger(Keys::AttackEnter);
}

// The weapon layer stays up here, or the putting down couldn't be seen. OnRangeAttackStageExit
// fades it out later.
void CombatAnimationHelper::OnRangeAttackStateExit() {
    SetWeaponLayer(true, true);
    _animator->SetTrigger(Keys::RangeWeaponPutDown);
}

void CombatAnimationHelper::OnRangeAttackStageExit() {
    _motion->ClearSmoothedVelocity();
    SetDamagedLayer(false);
    SetAttackLayer(false);
    SetWeaponLayer(false, true);
}

void CombatAnimationHelper::OnMeleeAttackEnter() {
    _motion->SetMotionState(_model->IsMotion);
    _animator->SetTrigger(Keys::MeleeAttackEnter);
    _motion->ResetMotionTrigger();
    _animator->SetTrigger(Keys::AttackEnter);
    SetAttackLayer(true);
    SetDamagedLayer(true);
    SetWeaponLayer(false, false);
}

void CombatAnimationHelper::OnMeleeAttackStateEnter() {
    _isInMeleeAttackState = true;
    _animator->ResetTrigger(Keys::Shoot);
    SetDamagedLayer(true);
    ApplyMeleeAttackLayerByMotion();
}

void CombatAnimationHelper::OnMeleeAttackStateExit() {
    // Cleared before the early return, so that motion changes after this state leave the attack
    // layer alone.
    _isInMeleeAttackState = false;
    // With the character still in the attack area the fight goes on, and the layers stay up for
    // the next attack instead of fading out and in again.
    if (_model->IsInAttackArea) return;
    _motion->ClearSmoothedVelocity();
    SetAttackLayer(false);
    SetDamagedLayer(false);
    SetWeaponLayer(false, true);
}

void CombatAnimationHelper::SetSwinging(bool isSwinging) {
    _isSwinging = isSwinging;
    _animator->SetBool(Keys::MeleeAttack, isSwinging);
    ApplyMeleeAttackLayerByMotion();
}

void CombatAnimationHelper::ApplyMeleeAttackLayerByMotion() {
    // Off only while swinging on the spot: standing without a swing gives 1, a swing in motion 1,
    // a swing while standing 0. Outside the melee state motion changes do nothing here, so a range
    // attack keeps its layer.
    if (_isInMeleeAttackState) SetAttackLayer(!_isSwinging || _model->IsMotion);
}

// Several ends within a second count once.
void CombatAnimationHelper::OnMeleeAttackAnimEnd() {
    if (_attackDelay.IsPending()) return;
    // The type changes a second after the blow's end, not at once. Reset cancels the wait, and the
    // type then stays as it was.
    _attackDelay = After(1, Bind(this, [this] {
                             _attackType = (_attackType + 1) % BlowCount;
                             _animator->SetFloat(Keys::AttackType, static_cast<float>(_attackType));
                         }));
}

void CombatAnimationHelper::NextShootType() {
    // Starts from the previous whole type, even if the last tween hadn't reached it. PushForce is
    // the tween's duration here. After type 5 the value runs back down to 0 through the types
    // between.
    const auto from = static_cast<float>(_shootType);
    _shootType = (_shootType + 1) % ShotCount;
    _shootTween.Kill();
    _shootTween = Tween::Value(from, static_cast<float>(_shootType), Config().PushForce,
                               Bind(this, [this](float type) { _animator->SetFloat(Keys::PistolShootType, type); }));
}

void CombatAnimationHelper::OnDamaged() {
    const auto now = static_cast<float>(Clock::Now(ClockKind::Game));
    // Hits that come too soon after a flinch are dropped and don't prolong the wait, since
    // _lastFlinch changes only when one plays.
    if (now - _lastFlinch < _model->CharacterConfig().CharacterDamageReceive.EnemyDamageAnimationImpactReloadTime)
        return;
    _lastFlinch = now;
    _animator->SetTrigger(Keys::Damaged);
}

void CombatAnimationHelper::OnHealthOver() {
    // The reset comes first: it rebinds the animator and lowers the layers, so that Dead is set on
    // a clean state and no upper body layer covers the fall.
    Reset(true);
    _animator->SetTrigger(Keys::Dead);
}

void CombatAnimationHelper::OnRestore() { Reset(_model->IsPlayerCharacter); }

void CombatAnimationHelper::OnMoveAccordingEnemy(Vector3 direction, float pressForce) {
    // Turns the world direction into the animator's own space, where Z is ahead and X aside.
    const Vector3 local = _animator->Owner().Transform().Rotation().Inverse() * direction;
    const float strength = _model->IsPlayerCharacter ? Config().SprintAnimationBlendCurve.Evaluate(pressForce) : 1;
    // The part of the gap closed in this call: a blend value of 10 and a frame of 0.02 s give 0.2.
    // The clamp keeps a long frame from overshooting.
    const float share = Clamp01(Config().AttackBlendValue * Clock::Delta());
    WriteStrafe(Lerp(_ahead, local.Z * strength, share), Lerp(_aside, local.X * strength, share));
}

void CombatAnimationHelper::WriteStrafe(float ahead, float aside) {
    _ahead = ahead;
    _aside = aside;
    _animator->SetFloat(Keys::ShootHorizontal, ahead);
    _animator->SetFloat(Keys::ShootVertical, aside);
}

void CombatAnimationHelper::FadeLayer(int layer, bool isOn, float seconds) {
    // The old tween must go even when the weight is set at once, or it would overwrite it in the
    // next frame. The layer is also the index here, so it must stay below 4, and 0 belongs to
    // CalmLegs.
    _layerTweens[static_cast<size_t>(layer)].Kill();
    const float weight = isOn ? 1 : 0;
    if (seconds <= 0) return _animator->SetLayerWeight(layer, weight);
    _layerTweens[static_cast<size_t>(layer)] =
        Tween::Value(_animator->LayerWeight(layer), weight, seconds,
                     Bind(this, [this, layer](float value) { _animator->SetLayerWeight(layer, value); }))
            .SetEase(Config().AnimationLayerChangeEase);
}

void CombatAnimationHelper::SetAttackLayer(bool isOn) {
    CalmLegs();
    // Fading out takes half as long as fading in: 0.4 s in means 0.2 s out.
    FadeLayer(Layers::Attack, isOn, Config().AnimationLayerChangeDuration * (isOn ? 1 : 0.5f));
}

void CombatAnimationHelper::SetDamagedLayer(bool isOn) {
    CalmLegs();
    FadeLayer(Layers::Damaged, isOn, Config().AnimationLayerChangeDuration);
}

void CombatAnimationHelper::SetWeaponLayer(bool isOn, bool isSmooth) {
    FadeLayer(Layers::WeaponHandle, isOn, isSmooth ? Config().AnimationLayerChangeDuration : 0);
}

// Eases the motion velocity to zero in 0.2 s. Calls in a row, as when both layers change together,
// just restart it from the current value.
void CombatAnimationHelper::CalmLegs() {
    _layerTweens[0].Kill();
    _layerTweens[0] =
        Tween::Value(_animator->GetFloat(Keys::MotionVelocity), 0.0f, 0.2f,
                     Bind(this, [this](float velocity) { _animator->SetFloat(Keys::MotionVelocity, velocity); }));
}

void CombatAnimationHelper::Reset(bool rebinds) {
    // Tweens and the timer stop first, as they would write over the values set below. _shootType,
    // _attackType and _lastFlinch survive a reset.
    for (Tween& tween : _layerTweens) tween.Kill();
    _shootTween.Kill();
    _attackDelay.Cancel();
    // Cleared before the motion state changes below, so that ApplyMeleeAttackLayerByMotion can't
    // raise the attack layer again if it is called from there.
    _isInMeleeAttackState = _isSwinging = false;
    _ahead = _aside = 0;
    if (!_animator) return;
    if (rebinds) _animator->Rebind();
    for (const AnimatorId name : {Keys::Shoot, Keys::AttackEnter, Keys::RangeAttackEnter, Keys::MeleeAttackEnter,
                                  Keys::RangeWeaponTakeOut, Keys::RangeWeaponPutDown}) {
        _animator->ResetTrigger(name);
    }
    _animator->SetBool(Keys::MeleeAttack, false);
    _animator->SetBool(Keys::IsRangeEnterQuick, false);
    WriteStrafe(0, 0);
    for (const int layer : AllLayers) _animator->SetLayerWeight(layer, 0);
    _motion->ClearSmoothedVelocity();
    _motion->SetMotionState(false);
}

}  // namespace game
