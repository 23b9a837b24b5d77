/*
 * Tilts a figure by the gap between its velocity and a value that slowly follows it, so steady
 * walking stands upright and changes lean. Each late update measures the velocity from the last
 * position, which OnEnable must set first, and also looks for a stop to squash at.
 */
#include "game/rendering/visuals/BodyLean.h"

namespace game {

REGISTER_TYPE(BodyLean);

void BodyLean::OnEnable() {
    _lastPosition = Owner().Transform().Position();
    _usedTo = _tilt = {};
    _isWalking = false;
}
// Two yoyo loops end at full size; cut off halfway, the scale would stay off One and block later
// squashes.
void BodyLean::OnDisable() { _squashing.Complete(); }

void BodyLean::OnLateUpdate() {
    const float delta = Clock::Delta();
    if (delta <= 0) return;
    Transform& transform = Owner().Transform();
    const Vector3 position = transform.Position();
    const Vector3 velocity = (position - std::exchange(_lastPosition, position)) / delta;
    if (velocity.SqrLength() > 400) return;  // put elsewhere, not run there
    SquashAtStop(Vector2{velocity.X, velocity.Z}.Length());
    const float share = std::min(1.f, _follow * delta);
    _usedTo = Lerp(_usedTo, {velocity.X, 0, velocity.Z}, share);

    // The parent's rotation, without the tilt set here, so that the lean doesn't feed on itself.
    const Quaternion upright = transform.Rotation() * transform.LocalRotation().Inverse();
    const Vector3 change = upright.Inverse() * (Vector3{velocity.X, 0, velocity.Z} - _usedTo);
    // At 2.2 a gap of 3 m/s gives 6.6 degrees; one of 6 would give 13.2 and stops at 13.
    const auto angle = [&](float speed) { return std::clamp(speed * _lean, -_maxLean, _maxLean); };
    _tilt = Lerp(_tilt, {angle(change.Z), 0, -angle(change.X)}, std::min(1.f, 18 * delta));
    transform.SetLocalEulerAngles(_tilt);
}

void BodyLean::SquashAtStop(float speed) {
    constexpr float Walking = 2.5f, Standing = 0.8f;  // m/s
    if (speed > Walking) _isWalking = true;
    if (speed > Standing || !std::exchange(_isWalking, false)) return;
    Transform& transform = Owner().Transform();
    if (_squash <= 0 || transform.LocalScale() != Vector3::One) return;  // a blow squashes it already
    const Vector3 low{1 + _squash / 2, 1 - _squash, 1 + _squash / 2};
    _squashing = Tween::Scale(Ref(transform), low, 0.07f).SetEase(Ease::OutQuad).SetLoops(2, LoopType::Yoyo);
}

}  // namespace game
