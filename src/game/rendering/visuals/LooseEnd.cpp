/*
 * Turns an object against its own smoothed movement, measured from its change of position between
 * late updates.
 */
#include "game/rendering/visuals/LooseEnd.h"

namespace game {

REGISTER_TYPE(LooseEnd);

void LooseEnd::OnEnable() {
    // Starting from here keeps a move made while disabled from counting as speed.
    _lastPosition = Owner().Transform().Position();
    _velocity = {};
}

void LooseEnd::OnLateUpdate() {
    const float delta = Clock::Delta();
    if (delta <= 0) return;
    _time += delta;
    Transform& transform = Owner().Transform();
    const Vector3 position = transform.Position();
    const Vector3 velocity = (position - std::exchange(_lastPosition, position)) / delta;
    // Whoever was put elsewhere hasn't run there.
    if (velocity.SqrLength() < 400) _velocity = Lerp(_velocity, velocity, std::min(1.f, _follow * delta));

    // Taking the local rotation out leaves the parent's, so the swing doesn't feed back into its
    // own measure.
    const Quaternion wearer = transform.Rotation() * transform.LocalRotation().Inverse();
    const Vector3 along = wearer.Inverse() * _velocity;
    // At 3 m/s forwards this is 33 degrees; backwards it stops at 25.
    const float back = std::clamp(along.Z * _lift, -_maxLift / 3, _maxLift);
    const float aside = std::clamp(along.X * _lift, -_maxLift / 2, _maxLift / 2);
    const float flutter = _flutter * (0.15f + std::abs(back) / _maxLift);
    const float wave = std::sin(_time * 11 + _phase);
    transform.SetLocalEulerAngles(_rest + Vector3{back + flutter * wave, 0, flutter * 0.6f * wave - aside});
}

}  // namespace game
