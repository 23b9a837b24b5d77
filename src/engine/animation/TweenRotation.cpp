/*
 * Makes the tweens that turn a transform, and holds the quaternion blend. Turns towards a fixed
 * rotation blend quaternions, while turns given as angles blend each angle alone or add a turn to
 * what the target has. The mode of a rotation picks between these motions. Motions that add keep
 * account of their own share, so the target's rotation isn't overwritten as a whole.
 */
#include "engine/animation/AddedTurn.h"

namespace engine {

using detail::TweenPoint;

namespace {

class LookMotion final : public detail::PropertyMotion<Quaternion> {
public:
    LookMotion(Transform& target, Vector3 point)
        : PropertyMotion(Bind<&Transform::Rotation>(&target), Bind<&Transform::SetRotation>(&target), {}),
          _target(target),
          _point(point) {}

    void Begin(bool isCarried) override {
        // The direction is taken at the beginning, not when the tween is made, so moves of the
        // target during a delay count. Once shown, the end stays fixed, also when the tween begins
        // again.
        if (!HasShown()) End = LookRotation(_point - _target->Position());
        PropertyMotion::Begin(isCarried);
    }

private:
    Ref<Transform> _target;
    Vector3 _point;
};

/// Euler angles, each on its own.
class EulerMotion final : public detail::PropertyMotion<Vector3> {
public:
    EulerMotion(Delegate<Vector3()> get, Delegate<void(Vector3)> set, Vector3 end, bool takesShortestWay)
        : PropertyMotion(std::move(get), std::move(set), end), _takesShortestWay(takesShortestWay) {}

private:
    Vector3 At(const TweenPoint& point) override {
        if (!_takesShortestWay) return PropertyMotion::At(point);
        // From 350 to 10 degrees the way is +20, not -340, so the blend runs up to 370.
        const Vector3 way{DeltaAngle(Start.X, End.X), DeltaAngle(Start.Y, End.Y), DeltaAngle(Start.Z, End.Z)};
        // Each pass that an incremental loop has behind it adds one more whole way.
        return detail::Blend(Start, Start + way, point.Eased + point.Passes);
    }

    bool _takesShortestWay;
};

/// Adds only its own change, so that several can turn one target.
class ChangeMotion final : public detail::ValueMotion<Vector3> {
public:
    ChangeMotion(Transform& target, Vector3 angles) : ValueMotion(angles), _target(target) {}
    bool IsAlive() const override { return static_cast<bool>(_target); }

private:
    // Values count from zero, the change made so far. Forgetting the last one leaves it on the
    // target, so a new beginning adds to the present rotation.
    Vector3 Read() override {
        _added = {};
        return {};
    }
    void Write(const Vector3& angles) override {
        // Takes off the turn written last and puts on the new one: after 30 degrees about an axis,
        // writing 45 turns by 15 more. It needs _added as it was, so that is updated afterwards.
        _target->SetLocalRotation(_target->LocalRotation() * Euler(_added).Inverse() * Euler(angles));
        _added = angles;
    }

    Ref<Transform> _target;
    Vector3 _added;
};

}  // namespace

// Goes on turning about the same axis when `way` is beyond 1: with 90 degrees between start and
// end, 0.5 gives 45 and 1.5 gives 135. The ends themselves are returned exactly, without rounding.
Quaternion detail::Blend(const Quaternion& start, const Quaternion& end, double way) {
    if (way == 0) return start;
    if (way == 1) return end;
    Quaternion turn = end * start.Inverse();
    // A quaternion and its negative are the same rotation; the one with W not below zero turns by
    // 180 degrees at most.
    if (turn.W < 0) turn = {-turn.X, -turn.Y, -turn.Z, -turn.W};
    const Vector3 axis{turn.X, turn.Y, turn.Z};
    const float sine = axis.Length();
    // Without a turn there is no axis, and the division below would fail.
    if (sine == 0) return start;
    const float angle = 2 * std::atan2(sine, turn.W) * RadiansToDegrees;
    return AngleAxis(static_cast<float>(angle * way), axis / sine) * start;
}

TweenOf<Quaternion> Tween::Rotate(const Ref<Transform>& target, Quaternion end, float seconds) {
    return TweenOf<Quaternion>(detail::NewTweenOf<detail::PropertyMotion<Quaternion>>(
        target.Get(), seconds, Bind<&Transform::Rotation>(&*target), Bind<&Transform::SetRotation>(&*target), end));
}

TweenOf<Vector3> Tween::Rotate(const Ref<Transform>& target, Vector3 euler, float seconds, RotateMode mode) {
    // Relies on the order of RotateMode: AddWorld and whatever follows it add a turn, and all but
    // AddWorld itself do so about the target's own axes.
    if (mode >= RotateMode::AddWorld) {
        const auto axes = mode == RotateMode::AddWorld ? detail::TurnAxes::World : detail::TurnAxes::Own;
        return TweenOf<Vector3>(detail::NewTweenOf<detail::AddedTurn>(target.Get(), seconds, *target, euler, axes));
    }
    return TweenOf<Vector3>(
        detail::NewTweenOf<EulerMotion>(target.Get(), seconds, Bind<&Transform::EulerAngles>(&*target),
                                        Bind<&Transform::SetEulerAngles>(&*target), euler, mode == RotateMode::Fast));
}

TweenOf<Vector3> Tween::LocalRotate(const Ref<Transform>& target, Vector3 euler, float seconds, RotateMode mode) {
    // The adding modes have no local variant, so Rotate serves them.
    if (mode >= RotateMode::AddWorld) return Rotate(target, euler, seconds, mode);
    return TweenOf<Vector3>(detail::NewTweenOf<EulerMotion>(
        target.Get(), seconds, Bind<&Transform::LocalEulerAngles>(&*target),
        Bind<&Transform::SetLocalEulerAngles>(&*target), euler, mode == RotateMode::Fast));
}

TweenOf<Vector3> Tween::RotateBy(const Ref<Transform>& target, Vector3 euler, float seconds) {
    return TweenOf<Vector3>(detail::NewTweenOf<ChangeMotion>(target.Get(), seconds, *target, euler));
}

TweenOf<Quaternion> Tween::LookAt(const Ref<Transform>& target, Vector3 point, float seconds) {
    return TweenOf<Quaternion>(detail::NewTweenOf<LookMotion>(target.Get(), seconds, *target, point));
}

}  // namespace engine
