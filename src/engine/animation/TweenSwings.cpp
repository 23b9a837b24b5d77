/*
 * Makes the tweens that swing a target about its start value and bring it back: regular punches
 * and random shakes. A swing is a plain object that gives an offset for a time from 0 to 1, and
 * SwingMotion adds that offset to the start of whichever motion it derives from. Positions and
 * scales go through a property motion, rotations through an added turn. The random path of a shake
 * is drawn when the tween is made, so repeated passes follow the same points.
 */
#include "engine/animation/AddedTurn.h"
#include "engine/math/Random.h"

#include <numbers>

namespace engine {

using detail::AddedTurn;
using detail::PropertyMotion;

namespace {

/// Half-waves that die away.
class Punch {
public:
    Punch(Vector3 strength, int vibrato, float elasticity)
        : _strength(strength), _vibrato(vibrato), _elasticity(elasticity) {}

    // `vibrato` is the number of half-waves. Those against the strength are scaled by the
    // elasticity, so at 0 the target never swings behind its start. With vibrato 10 and elasticity
    // 0.5, t = 0.15 gives a wave of -1 and an offset of -0.5 * 0.85 = -0.425 times the strength.
    Vector3 OffsetAt(float t) const {
        const float wave = std::sin(std::numbers::pi_v<float> * _vibrato * t);
        return _strength * ((1 - t) * (wave < 0 ? wave * _elasticity : wave));
    }

private:
    Vector3 _strength;
    int _vibrato;
    float _elasticity;
};

/// A way through random points around the start, and back to it.
class Shake {
public:
    Shake(float seconds, Vector3 strength, int vibrato, float randomness, bool fadesOut) {
        Random& random = detail::AnimationRandom();
        // Vibrato is points per second here: 10 over 0.5 seconds gives 5, the last of them the
        // start itself. At least 2 are needed for one point away from it.
        const int count = std::max(2, static_cast<int>(vibrato * seconds));
        Vector3 direction = DirectionOf(random);
        for (int i = 0; i < count - 1; ++i) {
            // With 5 points that fade, the four random ones have sizes 1, 0.8, 0.6 and 0.4.
            const float size = fadesOut ? 1 - static_cast<float>(i) / count : 1;
            _points.push_back(direction * strength * size);
            const Vector3 axis = Cross(direction, DirectionOf(random));
            // The next point lies on the opposite side, off the straight line by up to
            // `randomness` degrees. At 0 the target swings to and fro along one line.
            direction = AngleAxis(random.Range(-randomness, randomness), axis) * -direction;
        }
        // Brings the way back to the start.
        _points.push_back(Vector3::Zero);
    }

    // Each point ends an equal stretch of time, and the first stretch leaves from zero. With 5
    // points, t = 0.5 gives place 2.5: half way from the second point to the third. The smooth
    // step brings the speed to zero at each point.
    Vector3 OffsetAt(float t) const {
        const float place = Clamp01(t) * _points.size();
        // At t = 1 the place equals the number of points; the last one is then reached with a part
        // of 1.
        const size_t next = std::min(static_cast<size_t>(place), _points.size() - 1);
        const float part = place - next;
        return Lerp(next > 0 ? _points[next - 1] : Vector3::Zero, _points[next], part * part * (3 - 2 * part));
    }

private:
    static Vector3 DirectionOf(Random& random) {
        const Vector3 direction = random.InsideSphere().Normalized();
        // A zero vector can't be turned into another direction, so every later point would be zero
        // too.
        return direction == Vector3::Zero ? Vector3::Up : direction;
    }

    std::vector<Vector3> _points;
};

/// Moves the target around the value that it has at the start, and ends exactly there.
template <class Motion, class Swing>
class SwingMotion final : public Motion {
public:
    template <class... Args>
    explicit SwingMotion(Swing swing, Args&&... args) : Motion(std::forward<Args>(args)...), _swing(std::move(swing)) {}

private:
    Vector3 At(const detail::TweenPoint& point) override {
        // Tests the plain fraction, not the eased one, so an ease that overshoots doesn't cut the
        // swing short, and one that doesn't end at 1 still leaves the target at its start.
        if (point.Fraction <= 0 || point.Fraction >= 1) return this->Start;
        return this->Start + _swing.OffsetAt(point.Eased);
    }

    Swing _swing;
};

template <class Swing>
Tween SwingProperty(Object& target, Delegate<Vector3()> get, Delegate<void(Vector3)> set, float seconds, Swing swing) {
    // The swing goes first, and the rest is passed on to the base motion. The zero is its end
    // value, which At above doesn't use.
    return Tween(detail::NewTweenOf<SwingMotion<PropertyMotion<Vector3>, Swing>>(
        &target, seconds, std::move(swing), std::move(get), std::move(set), Vector3::Zero));
}

template <class Swing>
Tween SwingRotation(const Ref<Transform>& target, float seconds, Swing swing) {
    // The strength of a rotation swing is in Euler angles, about the target's own axes.
    return Tween(detail::NewTweenOf<SwingMotion<AddedTurn, Swing>>(&*target, seconds, std::move(swing), *target,
                                                                   Vector3::Zero, detail::TurnAxes::Own));
}

}  // namespace

Random& detail::AnimationRandom() {
    // Seeded once, at the first use, and shared by all shakes and by the scrambling of text.
    static Random random(Random::FreshSeed());
    return random;
}

Tween detail::PunchProperty(Object& target, Delegate<Vector3()> get, Delegate<void(Vector3)> set, Vector3 strength,
                            float seconds, int vibrato, float elasticity) {
    return SwingProperty(target, std::move(get), std::move(set), seconds, Punch(strength, vibrato, elasticity));
}

Tween detail::ShakeProperty(Object& target, Delegate<Vector3()> get, Delegate<void(Vector3)> set, float seconds,
                            Vector3 strength, int vibrato, float randomness, bool fadeOut) {
    return SwingProperty(target, std::move(get), std::move(set), seconds,
                         Shake(seconds, strength, vibrato, randomness, fadeOut));
}

Tween Tween::PunchPosition(const Ref<Transform>& target, Vector3 strength, float seconds, int vibrato,
                           float elasticity) {
    return detail::PunchProperty(*target, Bind<&Transform::LocalPosition>(&*target),
                                 Bind<&Transform::SetLocalPosition>(&*target), strength, seconds, vibrato, elasticity);
}
Tween Tween::PunchRotation(const Ref<Transform>& target, Vector3 strength, float seconds, int vibrato,
                           float elasticity) {
    return SwingRotation(target, seconds, Punch(strength, vibrato, elasticity));
}
Tween Tween::PunchScale(const Ref<Transform>& target, Vector3 strength, float seconds, int vibrato, float elasticity) {
    return detail::PunchProperty(*target, Bind<&Transform::LocalScale>(&*target),
                                 Bind<&Transform::SetLocalScale>(&*target), strength, seconds, vibrato, elasticity);
}

Tween Tween::ShakePosition(const Ref<Transform>& target, float seconds, Vector3 strength, int vibrato, float randomness,
                           bool fadeOut) {
    return detail::ShakeProperty(*target, Bind<&Transform::LocalPosition>(&*target),
                                 Bind<&Transform::SetLocalPosition>(&*target), seconds, strength, vibrato, randomness,
                                 fadeOut);
}
Tween Tween::ShakeRotation(const Ref<Transform>& target, float seconds, Vector3 strength, int vibrato, float randomness,
                           bool fadeOut) {
    return SwingRotation(target, seconds, Shake(seconds, strength, vibrato, randomness, fadeOut));
}
Tween Tween::ShakeScale(const Ref<Transform>& target, float seconds, Vector3 strength, int vibrato, float randomness,
                        bool fadeOut) {
    return detail::ShakeProperty(*target, Bind<&Transform::LocalScale>(&*target),
                                 Bind<&Transform::SetLocalScale>(&*target), seconds, strength, vibrato, randomness,
                                 fadeOut);
}

}  // namespace engine
