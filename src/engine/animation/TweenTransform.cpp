/*
 * Builds the tweens that move and scale a Transform, in world or local space. Plain moves and
 * scalings hand a getter and a setter to AnimateMember or AnimatePart, while paths and jumps go
 * through Travel, which sets up a tween around one of the two motion classes here. Both take Start
 * and End from PropertyMotion and override At, which turns eased progress into a position.
 */
#include "engine/animation/TweenMotion.h"
#include "engine/math/CatmullRom.h"
#include "engine/objects/Transform.h"

namespace engine {

using detail::AnimateMember;
using detail::AnimatePart;
using detail::TweenPoint;

namespace {

using Getter = Vector3 (Transform::*)() const;
using Setter = void (Transform::*)(Vector3);

// Keeps End and the last point equal: the constructor takes End from the list, and ChangeEnd
// writes both.
class PathMotion final : public detail::PropertyMotion<Vector3> {
public:
    // The list must not be empty, as back() is read. The base is built before _points, so that
    // happens before the list is moved away.
    PathMotion(Delegate<Vector3()> get, Delegate<void(Vector3)> set, std::vector<Vector3> points)
        : PropertyMotion(std::move(get), std::move(set), points.back()), _points(std::move(points)) {}

    void Begin(bool isCarried) override {
        PropertyMotion::Begin(isCarried);
        // Draw reads Start, so it comes after the base has begun.
        Draw();
    }
    void ChangeEnd(const Vector3& end) override {
        PropertyMotion::ChangeEnd(end);
        _points.back() = end;
        if (HasShown()) Draw();
    }

private:
    Vector3 At(const TweenPoint& point) override {
        // With Eased 0.25 and Passes 2, inside is 0.25 and the curve's point there is shifted by
        // twice End - Start. With Eased 1.1 and Passes 0, inside is 1 and a tenth of End - Start
        // is added to the curve's end.
        const double way = point.Eased + point.Passes;
        if (way == 0) return Start;
        // What overshoots goes on straight ahead.
        const float inside = Clamp01(point.Eased);
        return _way.Evaluate(inside) + (End - Start) * static_cast<float>(way - inside);
    }
    void Draw() {
        std::vector<Vector3> way = _points;
        // A list that begins with Start already is left alone, or the curve would get that point
        // twice. Working on a copy keeps Start out of _points, so a later Begin can use another
        // one.
        if (way.front() != Start) way.insert(way.begin(), Start);
        _way = CatmullRom(way);
    }

    std::vector<Vector3> _points;
    CatmullRom _way;
};

class JumpMotion final : public detail::PropertyMotion<Vector3> {
public:
    JumpMotion(Delegate<Vector3()> get, Delegate<void(Vector3)> set, Vector3 end, float height, int count)
        : PropertyMotion(std::move(get), std::move(set), end), _height(height), _count(std::max(count, 1)) {}

private:
    Vector3 At(const TweenPoint& point) override {
        Vector3 position = PropertyMotion::At(point);
        // With two hops and Eased 0.25, hop and inHop are 0.5, so Y gains 4 * 0.5 * 0.5 = 1 times
        // the height, the top of the arc. At Eased 0.5 and 1 inHop is 0 and nothing is added. The
        // clamp keeps an overshoot from starting a further hop.
        const float hop = Clamp01(point.Eased) * _count;
        const float inHop = hop - std::floor(hop);
        position.Y += 4 * _height * inHop * (1 - inHop);
        return position;
    }

    float _height;
    int _count;
};

// Args are what the constructor of Motion takes after the getter and setter, in that order.
template <class Motion, Getter Get, Setter Set, class... Args>
TweenOf<Vector3> Travel(const Ref<Transform>& target, float seconds, Args... args) {
    Transform* transform = &*target;
    return TweenOf<Vector3>(
        detail::NewTweenOf<Motion>(transform, seconds, Bind<Get>(transform), Bind<Set>(transform), std::move(args)...));
}

}  // namespace

TweenOf<Vector3> Tween::Move(const Ref<Transform>& target, Vector3 end, float seconds) {
    return AnimateMember<&Transform::Position, &Transform::SetPosition>(target, end, seconds);
}
TweenOf<float> Tween::MoveX(const Ref<Transform>& target, float end, float seconds) {
    return AnimatePart<&Vector3::X, &Transform::Position, &Transform::SetPosition>(target, end, seconds);
}
TweenOf<float> Tween::MoveY(const Ref<Transform>& target, float end, float seconds) {
    return AnimatePart<&Vector3::Y, &Transform::Position, &Transform::SetPosition>(target, end, seconds);
}
TweenOf<float> Tween::MoveZ(const Ref<Transform>& target, float end, float seconds) {
    return AnimatePart<&Vector3::Z, &Transform::Position, &Transform::SetPosition>(target, end, seconds);
}

TweenOf<Vector3> Tween::LocalMove(const Ref<Transform>& target, Vector3 end, float seconds) {
    return AnimateMember<&Transform::LocalPosition, &Transform::SetLocalPosition>(target, end, seconds);
}
TweenOf<float> Tween::LocalMoveX(const Ref<Transform>& target, float end, float seconds) {
    return AnimatePart<&Vector3::X, &Transform::LocalPosition, &Transform::SetLocalPosition>(target, end, seconds);
}
TweenOf<float> Tween::LocalMoveY(const Ref<Transform>& target, float end, float seconds) {
    return AnimatePart<&Vector3::Y, &Transform::LocalPosition, &Transform::SetLocalPosition>(target, end, seconds);
}
TweenOf<float> Tween::LocalMoveZ(const Ref<Transform>& target, float end, float seconds) {
    return AnimatePart<&Vector3::Z, &Transform::LocalPosition, &Transform::SetLocalPosition>(target, end, seconds);
}

TweenOf<Vector3> Tween::Path(const Ref<Transform>& target, std::vector<Vector3> points, float seconds) {
    // PathMotion needs a last point, so an empty list gets the position at the time of this call.
    if (points.empty()) points.push_back(target->Position());
    return Travel<PathMotion, &Transform::Position, &Transform::SetPosition>(target, seconds, std::move(points));
}
TweenOf<Vector3> Tween::LocalPath(const Ref<Transform>& target, std::vector<Vector3> points, float seconds) {
    if (points.empty()) points.push_back(target->LocalPosition());
    return Travel<PathMotion, &Transform::LocalPosition, &Transform::SetLocalPosition>(target, seconds,
                                                                                       std::move(points));
}

// The height is added to the world's Y. LocalJump adds it to the local Y, so there the hops turn
// and scale with the parent.
TweenOf<Vector3> Tween::Jump(const Ref<Transform>& target, Vector3 end, float seconds, float height, int count) {
    return Travel<JumpMotion, &Transform::Position, &Transform::SetPosition>(target, seconds, end, height, count);
}
TweenOf<Vector3> Tween::LocalJump(const Ref<Transform>& target, Vector3 end, float seconds, float height, int count) {
    return Travel<JumpMotion, &Transform::LocalPosition, &Transform::SetLocalPosition>(target, seconds, end, height,
                                                                                       count);
}

TweenOf<Vector3> Tween::Scale(const Ref<Transform>& target, Vector3 end, float seconds) {
    return AnimateMember<&Transform::LocalScale, &Transform::SetLocalScale>(target, end, seconds);
}
TweenOf<Vector3> Tween::Scale(const Ref<Transform>& target, float end, float seconds) {
    return Scale(target, Vector3::One * end, seconds);
}
TweenOf<float> Tween::ScaleX(const Ref<Transform>& target, float end, float seconds) {
    return AnimatePart<&Vector3::X, &Transform::LocalScale, &Transform::SetLocalScale>(target, end, seconds);
}
TweenOf<float> Tween::ScaleY(const Ref<Transform>& target, float end, float seconds) {
    return AnimatePart<&Vector3::Y, &Transform::LocalScale, &Transform::SetLocalScale>(target, end, seconds);
}
TweenOf<float> Tween::ScaleZ(const Ref<Transform>& target, float end, float seconds) {
    return AnimatePart<&Vector3::Z, &Transform::LocalScale, &Transform::SetLocalScale>(target, end, seconds);
}

}  // namespace engine
