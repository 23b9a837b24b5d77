/*
 * Turns a turret's parts towards its target and back to rest. Each RotateTo takes a smoothed point
 * ahead of the target, turns the parts towards it by at most one step and keeps in _isAimed
 * whether they are within the threshold. BeginAiming belongs before a new target, because it drops
 * both that answer and the smoothed point of the old one. The way back runs as tweens, and aiming
 * kills them first, or both would write to the same transforms.
 */
#include "game/turrets/TurretRotationViews.h"

#include "game/entities/weapons/AimLeadPositionResolver.h"
#include "game/turrets/TurretConfig.h"

namespace game {

DEFINE_REFLECTION(CombinedRotationView, NoBase, _horizontalPart, _verticalPart, _forwardAngleOffset, _invertPitch,
                  _useCustomDefaultRotation, _defaultHorizontalLocalEulerAngles, _defaultVerticalPitch,
                  _rotateToDefaultDuration)
REGISTER_TYPE(CombinedRotationView);
DEFINE_REFLECTION(HorizontalRotationView, NoBase, _rotatingPart, _forwardAngleOffset, _defaultLocalEulerAngles,
                  _rotateToDefaultDuration)
REGISTER_TYPE(HorizontalRotationView);
REGISTER_TYPE(NoOpRotationView);

void AimingRotationView::BeginAiming() {
    _isAimed = false;
    _hasAimSample = false;
}

Vector3 AimingRotationView::SmoothAimPoint(const ITurretTarget& target, Vector3 place) {
    // The share grows with the time passed, so the smoothing feels alike at any frame rate: at
    // 1/60 s it is 1 - exp(-0.0167 / 0.08), about 0.19 of the way. The first sample after
    // BeginAiming takes a share of 1 and jumps to the point, else the aim would glide over from
    // the last target.
    constexpr float smoothTime = 0.08f;
    const Vector3 point =
        AimLeadPositionResolver::ResolvePosition(place, target.GetAimVelocity()) + Model->Config->Rotation.TargetOffset;
    const float share = std::exchange(_hasAimSample, true) ? 1 - std::exp(-Clock::UnscaledDelta() / smoothTime) : 1;
    return _smoothedAimPoint = Lerp(_smoothedAimPoint, point, share);
}

// Base and barrels share this limit: at 180 degrees a second, a frame of 1/60 s allows 3 degrees.
float AimingRotationView::Step() const { return Model->Config->Rotation.RotationSpeed * Clock::UnscaledDelta(); }

bool AimingRotationView::TurnTowards(Transform& part, Vector3 point, float forwardAngleOffset) const {
    const Vector3 direction = ProjectOnPlane(point - part.Position(), Vector3::Up);
    // Within 0.01 units on the plane there is no direction for LookRotation to use, so the part
    // stays as it is.
    if (direction.SqrLength() < 0.0001f) return _isAimed;
    // The offset turns the goal about the world's vertical: with 90, the part's own z axis comes
    // to rest at a right angle to the target's direction.
    const Quaternion goal = AngleAxis(forwardAngleOffset, Vector3::Up) * LookRotation(direction);
    part.SetRotation(RotateTowards(part.Rotation(), goal, Step()));
    return Angle(part.Rotation(), goal) <= Model->Config->Rotation.AimThresholdDegrees;
}

// A base with barrels

void CombinedRotationView::OnInitializing() {
    // The custom angles are local to the parent, but the tween back works on the world rotation,
    // so they are converted here, once.
    const Quaternion custom = Euler(_defaultHorizontalLocalEulerAngles);
    const Ref<SceneObject> parent = _horizontalPart->Owner().Parent();
    _defaultHorizontalRotation = !_useCustomDefaultRotation ? _horizontalPart->Rotation()
                                 : parent                   ? parent->Transform().Rotation() * custom
                                                            : custom;
    // Must be kept before SetCurrentPitch, which lays the pitch on top of it.
    _defaultVerticalLocalRotation = _verticalPart->LocalRotation();
    SetCurrentPitch(_useCustomDefaultRotation ? _defaultVerticalPitch : 0);
}

void CombinedRotationView::BeginAiming() {
    AimingRotationView::BeginAiming();
    StopReturn();
}

void CombinedRotationView::RotateTo(const ITurretTarget& target) {
    StopReturn();
    const Vector3 point = SmoothAimPoint(target, target.GetAimPosition());
    // The base turns first, since Raise measures in its space. Both results are taken before they
    // are joined: a call inside the && would leave the barrels still until the base had turned.
    const bool isTurned = TurnTowards(*_horizontalPart, point, _forwardAngleOffset);
    const bool isRaised = Raise(point);
    _isAimed = isTurned && isRaised;
}

bool CombinedRotationView::Raise(Vector3 point) {
    const TurretRotationConfig& config = Model->Config->Rotation;
    const Vector3 local = _horizontalPart->ToLocalDirection(point - _verticalPart->Position());
    // Measured against the whole horizontal distance, so it holds even while the base still looks
    // aside. A target 3 up and 4 away gives about 36.9 degrees, thus a pitch of -36.9 without
    // _invertPitch, or -30 if the limit is 30.
    const float elevation = std::atan2(local.Y, std::hypot(local.X, local.Z)) * RadiansToDegrees;
    // What lies higher than the barrels can rise counts as aimed at once they are up.
    const float pitch =
        Clamp(_invertPitch ? elevation : -elevation, -config.VerticalLimitDegrees, config.VerticalLimitDegrees);
    SetCurrentPitch(MoveTowards(_currentPitch, pitch, Step()));
    return std::abs(_currentPitch - pitch) <= config.AimThresholdDegrees;
}

// Raise and the tween back both go through here, so _currentPitch matches the barrels and each can
// take over where the other stopped.
void CombinedRotationView::SetCurrentPitch(float pitch) {
    _currentPitch = pitch;
    _verticalPart->SetLocalRotation(_defaultVerticalLocalRotation * AngleAxis(pitch, Vector3::Right));
}

void CombinedRotationView::RotateToDefault() {
    StopReturn();
    _horizontalReturn =
        Tween::Rotate(_horizontalPart, _defaultHorizontalRotation, _rotateToDefaultDuration).SetEase(Ease::OutSine);
    _verticalReturn = Tween::Value(_currentPitch, _useCustomDefaultRotation ? _defaultVerticalPitch : 0,
                                   _rotateToDefaultDuration, Bind<&CombinedRotationView::SetCurrentPitch>(this))
                          .SetEase(Ease::OutSine);
}

void CombinedRotationView::StopReturn() {
    _horizontalReturn.Kill();
    _verticalReturn.Kill();
}

// A base alone

void HorizontalRotationView::BeginAiming() {
    AimingRotationView::BeginAiming();
    _return.Kill();
}

void HorizontalRotationView::RotateTo(const ITurretTarget& target) {
    _return.Kill();
    // The target's height is of no account here, as TurnTowards flattens the direction.
    _isAimed = TurnTowards(*_rotatingPart, SmoothAimPoint(target, target.GetPosition()), _forwardAngleOffset);
}

void HorizontalRotationView::RotateToDefault() {
    _return.Kill();
    _return =
        Tween::LocalRotate(_rotatingPart, _defaultLocalEulerAngles, _rotateToDefaultDuration).SetEase(Ease::OutSine);
}

}  // namespace game
