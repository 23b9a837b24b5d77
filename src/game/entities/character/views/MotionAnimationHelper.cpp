/*
 * Measures how fast the body moves and feeds the walking animation with it. SampleSpeed smooths
 * the measured speed at each fixed step; move events then blend the shown velocity towards a
 * target made from that speed or from the joystick. Start, stop, attack and obstacle events switch
 * the motion flag through SetMotionState, which also tells the listeners. The shown velocity goes
 * through WriteVelocity, so the animator and _lastCoef agree.
 */
#include "game/entities/character/views/MotionAnimationHelper.h"

#include "engine/physics/RigidBody.h"
#include "game/entities/character/CharacterConfig.h"
#include "game/entities/character/model/CharacterModel.h"
#include "game/entities/character/views/CharacterAnimatorInfo.h"

namespace game {

using Keys = CharacterAnimatorInfo::Keys;

namespace {
constexpr float Standing = 0.03f;      // m/s; what a resting body trembles
constexpr float NotYetMoving = 1e-4f;  // m/s
}  // namespace

MotionAnimationHelper::MotionAnimationHelper(Ref<::engine::Animator> animator, Ref<RigidBody> rb,
                                             Ref<CharacterModel> model, std::optional<float> overrideMaxSpeed)
    : Animator(std::move(animator)), Rb(std::move(rb)), Model(std::move(model)), _overrideMaxSpeed(overrideMaxSpeed) {}

const CharacterMotionConfig& MotionAnimationHelper::Config() const { return Model->CharacterConfig().Motion; }

void MotionAnimationHelper::Initialize() {
    // SetAnimator also comes through here, so an empty animator is accepted at this point.
    if (!Rb || !Animator) return;
    ClearSmoothedVelocity();
    Animator->SetBool(Keys::Motion, false);
}

void MotionAnimationHelper::SetAnimator(Ref<::engine::Animator> animator) {
    Animator = std::move(animator);
    Initialize();
}

void MotionAnimationHelper::Subscribe() {
    using Self = MotionAnimationHelper;
    subscriptions.Add(Model->OnStartMove, Bind<&Self::OnStartMove>(this));
    subscriptions.Add(Model->OnStopMove, Bind<&Self::OnStopMove>(this));
    // Apart from OnStopMove, which is virtual: the flag falls even where a subclass replaces that
    // method.
    subscriptions.Add(Model->OnStopMove, Bind(this, [this] { Animator->SetBool(Keys::Blocked, false); }));
    subscriptions.Add(Model->OnMoveAnimEvent, Bind<&Self::OnMoveTo>(this));
    subscriptions.Add(Model->OnMotionEnter, Bind(this, [this] { Animator->SetTrigger(Keys::MotionEnter); }));
    subscriptions.Add(Model->OnStartAttackMotion, Bind(this, [this] { SetMotionState(true); }));
    subscriptions.Add(Model->OnStopAttackMotion, Bind(this, [this] { SetMotionState(false); }));
    subscriptions.Add(Model->OnRightLegFront, Bind<&Self::OnRightLegFront>(this));
    subscriptions.Add(Model->OnObstacleAhead, Bind<&Self::OnObstacleAhead>(this));
    subscriptions.Add(Model->OnObstacleDisappear, Bind<&Self::OnObstacleDisappear>(this));
    subscriptions.Add(Model->OnAnimForceDirection, Bind(this, [this] { Animator->SetTrigger(Keys::ForceBack); }));
}

void MotionAnimationHelper::SampleSpeed() {
    if (!Rb) return;
    constexpr float Step = Clock::StepSeconds;
    const Vector3 position = Rb->Position();
    // The exchange hands back the old position and stores the new one for the next step. With a
    // step of 0.02 s, 0.1 m along the ground gives 5 m/s; height does not count.
    float speed = HorizontalDistance(position, std::exchange(_lastSamplePosition, position)) / Step;
    if (speed < Standing) speed = 0;
    _smoothedSpeed = Lerp(_smoothedSpeed, speed, Step * Config().SpeedSmoothing);
}

void MotionAnimationHelper::ClearSmoothedVelocity() {
    _smoothedSpeed = 0;
    // Without a fresh starting point the next sample would take a jump to a new place for speed.
    if (Rb) _lastSamplePosition = Rb->Position();
    WriteVelocity(0);
}

void MotionAnimationHelper::SetMotionState(bool state) {
    Animator->SetBool(Keys::Motion, state);
    OnMotionChanged(state);
}

void MotionAnimationHelper::SetMotionFastEnter() { Animator->SetTrigger(Keys::MotionFastEnter); }

void MotionAnimationHelper::ResetMotionEnters() {
    Animator->ResetTrigger(Keys::MotionFastEnter);
    ResetMotionTrigger();
}

void MotionAnimationHelper::ResetMotionTrigger() { Animator->ResetTrigger(Keys::MotionEnter); }
void MotionAnimationHelper::CurrentSpeedSet() { WriteVelocity(GetCharacterMoveVelocityAffect(0)); }

void MotionAnimationHelper::OnStartMove() {
    CurrentSpeedSet();
    SetMotionState(true);
}

void MotionAnimationHelper::OnMoveTo(float pressForce) {
    float target = GetCharacterMoveVelocityAffect(pressForce);
    // The rate is chosen before the target may be set to 0 below. So a rising blend over a body at
    // rest sinks to 0 at the speed-up rate, while a falling one keeps its own target.
    const float blend = target > _lastCoef ? Config().SpeedUpBlendLerp : Config().SpeedDownBlendLerp;
    // The legs wait for the body.
    if ((_lastCoef < target || _lastCoef == 0) && _smoothedSpeed < NotYetMoving) target = 0;
    // From 0.4 towards 0.8 with a share of 0.1, this frame shows 0.44.
    WriteVelocity(Lerp(_lastCoef, target, blend * Clock::Delta()));
}

void MotionAnimationHelper::OnRightLegFront(bool isRight) {
    // While she stands, the last leg stays noted.
    if (Model->IsMotion) Animator->SetBool(Keys::MotionRightLegFront, isRight);
}

void MotionAnimationHelper::OnObstacleAhead() {
    Animator->SetTrigger(Keys::ObstacleAhead);
    Animator->SetBool(Keys::Blocked, true);
    SetMotionState(false);
}

void MotionAnimationHelper::OnObstacleDisappear() {
    OnStartMove();
    Animator->ResetTrigger(Keys::ObstacleAhead);
    Animator->SetBool(Keys::Blocked, false);
}

float MotionAnimationHelper::GetCharacterMoveVelocityAffect(float pressForce) const {
    const CharacterMotionConfig& config = Config();
    // In this mode the press itself is shown and the measured speed plays no part in the target.
    if (config.MotionJoystickType == MotionJoystickType::Joystick) return pressForce;
    const float max = _overrideMaxSpeed.value_or(config.MaxSprintSpeed);
    // A body at 3 m/s with a maximum of 6 reads the curve at 0.5. A maximum of 0 reads it at 0
    // instead of dividing by it.
    return config.SprintBlendCurve.Evaluate(max > 0 ? Clamp01(_smoothedSpeed / max) : 0);
}

void MotionAnimationHelper::WriteVelocity(float coef) {
    _lastCoef = coef;
    Animator->SetFloat(Keys::MotionVelocity, coef);
}

}  // namespace game
