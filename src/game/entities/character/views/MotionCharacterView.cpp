/*
 * Drives the rigid body from the model's movement events. A move event brings CurrentSpeed nearer
 * to its target and writes the horizontal velocity, leaving the vertical part to physics. A stop
 * either ends the movement or starts a tween that slides the body on, and whatever takes over must
 * kill that tween first, or both would write the velocity. Death makes the body kinematic and
 * takes its collider out of the resolver; restoring undoes both.
 */
#include "game/entities/character/views/MotionCharacterView.h"

#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "game/entities/character/CharacterConfig.h"
#include "game/entities/character/model/BaseCharacterController.h"
#include "game/entities/character/model/CharacterColliderResolver.h"
#include "game/entities/character/states/StateSwitcherCharacterView.h"
#include "game/entities/squad/SquadsConfig.h"

namespace game {

DEFINE_REFLECTION(MotionCharacterView, NoBase, _characterRb, _characterCollider, _stopMaterial, _moveMaterial)
REGISTER_TYPE(MotionCharacterView);

namespace {
/// Whoever pressed the joystick less before letting go stops at once.
constexpr float LeastForceToSlide = 0.87f;
}  // namespace

void MotionCharacterView::FillUnset() {
    if (!_characterRb) _characterRb = Owner().Get<RigidBody>();
    if (!_characterCollider) _characterCollider = Owner().Get<CapsuleCollider>();
}

void MotionCharacterView::OnSubscribeEvents() {
    using Self = MotionCharacterView;
    _characterColliderResolver->Register(Model->Character, _characterCollider);
    subscriptions.Add(Model->OnStartMove, Bind<&Self::OnStartMove>(this));
    subscriptions.Add(Model->OnStopMove, Bind<&Self::OnStopMove>(this));
    subscriptions.Add(Model->OnMoveTo, Bind<&Self::OnMoveTo>(this));
    subscriptions.Add(Model->OnSetTo, Bind<&Self::OnSetTo>(this));
    // An obstacle counts as a stop and its disappearance as a new start. CanContinueMotion refuses
    // a slide while the obstacle is there.
    subscriptions.Add(Model->OnObstacleAhead, Bind<&Self::OnStopMove>(this));
    subscriptions.Add(Model->OnObstacleDisappear, Bind<&Self::OnStartMove>(this));
    subscriptions.Add(Model->OnStartAttackMotion, Bind<&Self::OnAttackMotionStart>(this));
    subscriptions.Add(Model->OnStopAttackMotion, Bind<&Self::OnAttackMotionStop>(this));
    subscriptions.Add(Model->OnMoveAccordingEnemy, Bind<&Self::OnMoveTowardsEnemy>(this));
    subscriptions.Add(Model->OnDead, Bind<&Self::HandleDead>(this));
    subscriptions.Add(Model->OnRestore, Bind<&Self::HandleRestore>(this));
}

void MotionCharacterView::OnUnsubscribeEvents() { _characterColliderResolver->Unregister(_characterCollider); }

float MotionCharacterView::SpeedCoef() const {
    const CharacterMotionConfig& config = Model->CharacterConfig().Motion;
    // Full speed is what a fully pressed joystick gives. If the configuration makes that 0, the
    // share is 0 too.
    const float full = config.MotionCurve.Evaluate(1) * config.MotionSpeed;
    return full > 0 ? Clamp01(CurrentSpeed / full) : 0;
}

bool MotionCharacterView::CanContinueMotion() const {
    // Without speed she stands at a wall, and would bump into it.
    if (!Model->IsPlayerCharacter || Model->Character->IsDead() || Model->IsObstacleAhead || CurrentSpeed == 0) {
        return false;
    }
    const CharacterState state = Model->Character->StateSwitcher()->CurrentState();
    return _lastVelocityCoef >= LeastForceToSlide && state != CharacterState::Loot &&
           state != CharacterState::FailedLoot;
}

void MotionCharacterView::OnStartMove() {
    // Each start begins from speed 0 and ends a slide still under way.
    Halt(_moveMaterial);
    _isFullMotionStarted = false;
    // The old timer must not fire into the new run: a stop slides only when FullMotionDelay has
    // passed since the latest start.
    _fullMotionStartedDelay.Cancel();
    _fullMotionStartedDelay =
        After(Model->CharacterConfig().Motion.FullMotionDelay, Bind(this, [this] { _isFullMotionStarted = true; }));
}

void MotionCharacterView::OnStopMove() {
    _characterCollider->SetMaterial(_stopMaterial);
    _motionOver.Kill();
    // CurrentSpeed is still that of the run here, and both the decision and the length of the
    // slide depend on it.
    CanContinueMotion() ? StartMotionOverTween() : ResetMovement();
}

void MotionCharacterView::Halt(const PhysicsMaterial& material) {
    _characterCollider->SetMaterial(material);
    _motionOver.Kill();
    ResetMovement();
}

void MotionCharacterView::OnMoveTo(Vector3 direction, float pressForce) {
    if (Model->Character->IsDead()) return ResetMovement();
    if (Model->IsObstacleAhead) {
        _motionOver.Kill();
        return ResetMovement();
    }
    // Noted after the checks above, so a later stop is judged by the last press that really moved
    // her.
    _lastVelocityCoef = pressForce;
    const CharacterMotionConfig& config = Model->CharacterConfig().Motion;
    Accelerate(config.MotionCurve.Evaluate(pressForce) * config.MotionSpeed);
    // A direction shorter than 0.1 counts as none: the body stands, though CurrentSpeed goes on
    // gathering.
    SetHorizontalVelocity(direction.SqrLength() > 0.01f ? direction * CurrentSpeed : Vector3::Zero);
}

void MotionCharacterView::OnMoveTowardsEnemy(Vector3 direction, float pressForce) {
    if (Model->Character->IsDead()) return ResetMovement();
    // Without a target the velocity stays as it was.
    if (!Model->Target) return;
    const CharacterCombatConfig& config = Model->CharacterConfig().CharacterCombat;
    Accelerate(config.SprintMotionBlendCurve.Evaluate(pressForce) * config.AttackMotionSpeed);
    SetHorizontalVelocity(direction * CurrentSpeed);
}

void MotionCharacterView::Accelerate(float target) {
    // The share is per fixed step, so this must run once in each. With a share of 0.1, a speed of
    // 2 going to 6 becomes 2.4, then 2.76.
    const float lerp = Model->CharacterConfig().Motion.MotionLerp * static_cast<float>(Clock::StepSeconds);
    CurrentSpeed = Lerp(CurrentSpeed, target, lerp);
}

void MotionCharacterView::StartMotionOverTween() {
    const CharacterMotionConfig& config = Model->CharacterConfig().Motion;
    const bool isRightLegFront = Model->IsRightLegFront;
    // The front leg chooses the longest slide, and the speed places it between the two limits:
    // from 0.2 to 1 m, half speed gives 0.6 m.
    const float distance =
        Lerp(config.MinStopSlideDistance,
             isRightLegFront ? config.MaxStopSlideDistance : config.MaxStopSlideDistanceLeftLegFront, SpeedCoef());
    const float duration =
        config.MotionOverBlendingCurve.Evaluate(SpeedCoef()) *
        (isRightLegFront ? config.StopSlideDurationMultiplier : config.StopSlideDurationMultiplierLeftLegFront);
    if (!_isFullMotionStarted || distance <= 0 || duration <= 0) return ResetMovement();

    // The direction is fixed now; turning during the slide does not bend it.
    const Vector3 forward = _characterRb->Rotation() * Vector3::Forward;
    const auto slide = [this, forward, covered = 0.f](float way) mutable {
        // The tween tells the whole way covered, but the body needs a velocity. From 0.10 to 0.14
        // m in a step of 0.02 s, that is 2 m/s.
        const float step = way - std::exchange(covered, way);
        SetHorizontalVelocity(forward * (step / static_cast<float>(Clock::StepSeconds)));
    };
    // It has to advance in the fixed steps, because the slide divides by their length.
    _motionOver = Tween::Value(0.f, distance, duration, Bind(this, slide))
                      .SetPhase(TweenPhase::Step)
                      .SetEase(config.MotionOverCurve)
                      .OnComplete(Bind<&MotionCharacterView::ResetMovement>(this));
}

void MotionCharacterView::SetHorizontalVelocity(Vector3 velocity) {
    float vertical = _characterRb->Velocity().Y;
    // Who is lifted by a step or an edge comes down again at once.
    if (vertical > 0) vertical += Physics::Gravity().Y * Clock::Delta();
    _characterRb->SetVelocity({velocity.X, vertical, velocity.Z});
}

void MotionCharacterView::ResetMovement() {
    CurrentSpeed = 0;
    // The fall goes on: zeroing the vertical part too would hold her in the air for a moment.
    _characterRb->SetVelocity({0, _characterRb->Velocity().Y, 0});
    _characterRb->SetAngularVelocity(Vector3::Zero);
}

void MotionCharacterView::OnSetTo(Vector3 position) { _characterRb->Owner().Transform().SetPosition(position); }

void MotionCharacterView::HandleDead() {
    _characterCollider->SetRadius(Model->IsPlayerCharacter ? Model->CharacterConfig().Motion.DeathMainColliderRadius
                                                           : Model->SquadConfig().General.DeathMainColliderRadius);
    _characterColliderResolver->Unregister(_characterCollider);
    _motionOver.Kill();
    ResetMovement();
    // Kept from the first death on. A second one before restoring would otherwise note the
    // kinematic state set below as the default.
    if (!_defaultIsKinematic) _defaultIsKinematic = _characterRb->IsKinematic();
    _characterRb->SetKinematic(true);
}

void MotionCharacterView::HandleRestore() {
    _characterCollider->SetRadius(Model->IsPlayerCharacter ? Model->CharacterConfig().Motion.DefaultMainColliderRadius
                                                           : Model->SquadConfig().General.DefaultMainColliderRadius);
    _characterColliderResolver->Register(Model->Character, _characterCollider);
    // The exchange empties the note, so restoring someone who has not died leaves the body's
    // setting alone.
    if (const auto isKinematic = std::exchange(_defaultIsKinematic, {})) _characterRb->SetKinematic(*isKinematic);
    _motionOver.Kill();
    ResetMovement();
}

}  // namespace game
