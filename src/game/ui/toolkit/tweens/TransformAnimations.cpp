/*
 * Moves, turns, scales, swings and shakes objects. Ways to a fixed end go through PoseAnimation,
 * which finds the end and the time and leaves the tween to its Access type. Swings share
 * SwingAnimation, which keeps the rest pose and works out strength and duration. The last two
 * components move an element by its size, and children one by one. In those that remember a place,
 * Remember has to run before ReturnToStart has anything to restore, and Play sees to that order.
 */
#include "game/ui/toolkit/tweens/ValueAnimation.h"

// The tween components that move, turn, scale and shake. Only content names them.

namespace game {
namespace {

// Ties a property of a transform to the tween that moves it. Getter and Setter must mean the same
// space as Way, or the start and the end wouldn't match.
template <Vector3 (Transform::*Getter)() const, void (Transform::*Setter)(Vector3), auto Way>
struct PoseAccess {
    using Target = Transform;
    static Vector3 Get(Transform& target) { return (target.*Getter)(); }
    static void Set(Transform& target, Vector3 value) { (target.*Setter)(value); }
    static TweenOf<Vector3> Animate(const Ref<Transform>& target, Vector3 end, float seconds) {
        return Way(target, end, seconds);
    }
};
constexpr auto Turn = [](const Ref<Transform>& target, Vector3 end, float seconds) {
    return Tween::Rotate(target, end, seconds);
};
// A lambda, since LocalRotate is also called with a mode further down: its bare address wouldn't
// fit a call with three arguments.
constexpr auto LocalTurn = [](const Ref<Transform>& target, Vector3 end, float seconds) {
    return Tween::LocalRotate(target, end, seconds);
};
constexpr auto Grow = [](const Ref<Transform>& target, Vector3 end, float seconds) {
    return Tween::Scale(target, end, seconds);
};

/// A way may be given by its speed, and end where another object is.
template <class Access>
class PoseAnimation : public ValueAnimation<Access> {
private:
    TweenOf<Vector3> Animate(float seconds) const override {
        // The other object is read when the play is built, by the same property as the target. If
        // it moves later, the end stays where it was.
        const Vector3 end = _endAt ? Access::Get(*_endAt) : this->_endValue;
        const Vector3 start = this->_startValue ? *this->_startValue : Access::Get(*this->_target);
        // With a distance of 6 and a speed of 3 it takes 2 seconds, and the set time is ignored.
        // For turns the distance is between Euler angles, for scales between factors, and the
        // speed counts in the same units.
        return AnimateTo(end, _speed > 0 ? Distance(start, end) / _speed : seconds);
    }
    // The step a derived class replaces to use another tween, with end and time already worked
    // out.
    virtual TweenOf<Vector3> AnimateTo(Vector3 end, float seconds) const {
        return Access::Animate(this->_target, end, seconds);
    }

    Optional<Transform> _endAt;
    float _speed = 0;  // 0: the time counts

public:
    REFLECT_DERIVED(PoseAnimation, ValueAnimation<Access>, _endAt, _speed)
};

using DoLocalMove =
    PoseAnimation<PoseAccess<&Transform::LocalPosition, &Transform::SetLocalPosition, &Tween::LocalMove>>;
using DoMove = PoseAnimation<PoseAccess<&Transform::Position, &Transform::SetPosition, &Tween::Move>>;
using DORotate = PoseAnimation<PoseAccess<&Transform::EulerAngles, &Transform::SetEulerAngles, Turn>>;
using DOScale = PoseAnimation<PoseAccess<&Transform::LocalScale, &Transform::SetLocalScale, Grow>>;

using LocalTurnAnimation =
    PoseAnimation<PoseAccess<&Transform::LocalEulerAngles, &Transform::SetLocalEulerAngles, LocalTurn>>;

// Replaces only the last step, so an end object and a speed work here as in the other ways. It
// adds the choice of how to turn.
class DoLocalRotate final : public LocalTurnAnimation {
    TweenOf<Vector3> AnimateTo(Vector3 end, float seconds) const override {
        return Tween::LocalRotate(_target, end, seconds, _rotateMode);
    }
    RotateMode _rotateMode = RotateMode::Fast;  // the shortest way, so that a whole turn needs another

public:
    REFLECT_DERIVED(DoLocalRotate, LocalTurnAnimation, _rotateMode)
};

struct LocalHeight {
    using Target = Transform;
    static float Get(Transform& target) { return target.LocalPosition().Y; }
    static void Set(Transform& target, float y) {
        // Reads the whole position again at each step and changes only Y, so that another
        // animation can move X and Z meanwhile.
        Vector3 position = target.LocalPosition();
        position.Y = y;
        target.SetLocalPosition(position);
    }
    static TweenOf<float> Animate(const Ref<Transform>& target, float end, float seconds) {
        return Tween::LocalMoveY(target, end, seconds);
    }
};
using DoLocalMoveY = ValueAnimation<LocalHeight>;

REGISTER_TYPE(DoLocalMove);
REGISTER_TYPE(DoMove);
REGISTER_TYPE(DoLocalRotate);
REGISTER_TYPE(DORotate);
REGISTER_TYPE(DOScale);
REGISTER_TYPE(DoLocalMoveY);

/// Swings about the place where its object rests.
class SwingAnimation : public DOAnimation {
public:
    void FillUnset() override {
        if (!_target) _target = Owner().Transform();
    }
    void ReturnToStart() override {
        // Before the first play there is no pose to go back to, and the object stays as it is.
        if (!_rest) return;
        _target->SetLocalPosition(_rest->Position);
        _target->SetLocalRotation(_rest->Rotation);
        _target->SetLocalScale(_rest->Scale);
    }

protected:
    // Noted anew at each play from rest, not only at the first: the object may have been put
    // elsewhere since. In mid-swing Play doesn't call this, so a swung-out pose isn't taken for
    // the rest.
    void Remember() override { _rest = {_target->LocalPosition(), _target->LocalRotation(), _target->LocalScale()}; }
    /// Heavy things swing less, and longer.
    Vector3 Strength() const {
        // A direction of (0, 1, 0) with the default mass of 2 becomes (0, 0.5, 0). Without
        // _useMass the multiplier doesn't count either.
        const Vector3 strength = _useMass ? _direction / _mass * _multiplier : _direction;
        // Y loses its sign: a direction of (0, -1, 0) swings up first, like (0, 1, 0).
        return {strength.X, std::abs(strength.Y), strength.Z};
    }
    // The mass is passed in because a rotation gives its tensor's length instead.
    float Duration(float mass) const {
        const float length = _direction.Length();
        // By default, if the multiplier is on, 0.25 * 2 / 1 = 0.5 seconds; a direction twice as
        // long halves that. A direction of length 0 keeps the plain time, as it can't be divided
        // by.
        return _useTimeMultiplier && length > 0 ? _time * mass / length : _time;
    }

    Ref<Transform> _target;
    Vector3 _direction{0, 1, 0};
    float _time = 0.25f;
    int _vibrato = 10;
    bool _useMass = false;
    float _mass = 2;
    Vector3 _multiplier = Vector3::One;
    bool _useTimeMultiplier = false;

private:
    struct LocalPose {
        Vector3 Position;
        Quaternion Rotation;
        Vector3 Scale;
    };
    std::optional<LocalPose> _rest;  // what it lies on may move meanwhile

public:
    REFLECT_DERIVED(SwingAnimation, DOAnimation, _target, AS(_direction, "PunchDirection"), _time, _vibrato, _useMass,
                    _mass, AS(_multiplier, "MultiplyPunch"), _useTimeMultiplier)
};

class DoPunchPosition final : public SwingAnimation {
    Sequence Build() override {
        return Single(Tween::PunchPosition(_target, Strength(), Duration(_mass), _vibrato, _elastic));
    }
    float _elastic = 1;

public:
    REFLECT_DERIVED(DoPunchPosition, SwingAnimation, _elastic)
};

class DOShakePosition final : public SwingAnimation {
    Sequence Build() override {
        // Here the duration goes before the strength, the other way round than for a punch.
        return Single(Tween::ShakePosition(_target, Duration(_mass), Strength(), _vibrato, _randomness, _fadeOut));
    }
    float _randomness = 1;
    bool _fadeOut = false;

public:
    REFLECT_DERIVED(DOShakePosition, SwingAnimation, _randomness, _fadeOut)
};

// Turns an object to and fro about an axis. It doesn't use Strength(): the tensor takes the place
// of the mass, and Y keeps its sign.
class DoPunchRotation final : public SwingAnimation {
    Sequence Build() override {
        // The direction is set in the object's own space, and the same setting gives another axis
        // once the object is turned.
        Vector3 punch = _target->ToWorldDirection(_direction);
        // Each axis has its own resistance: a punch of (0, 1, 0) with a tensor of (1, 2, 1)
        // becomes (0, 0.5, 0). The multiplier counts only here.
        if (_useTensor) punch = Vector3{punch.X / _tensor.X, punch.Y / _tensor.Y, punch.Z / _tensor.Z} * _multiplier;
        if (_useRandom) {
            // One factor for all three parts: the strength varies from play to play, but the axis
            // stays.
            punch = punch * Random::Shared().Range(_randomRange.X, _randomRange.Y);
            // Turns the other way in about half of the plays.
            if (_randomSign && Random::Shared().Range(0.f, 1.f) <= 0.5f) punch = -punch;
        }
        return Single(Tween::PunchRotation(_target, punch, Duration(_tensor.Length()), _vibrato, _elastic));
    }
    float _elastic = 1;
    bool _useTensor = false;
    Vector3 _tensor = Vector3::One;  // how hard it is to turn about each axis
    bool _useRandom = false;
    Vector2 _randomRange;
    bool _randomSign = false;

public:
    REFLECT_DERIVED(DoPunchRotation, SwingAnimation, _elastic, _useTensor, _tensor, _useRandom,
                    AS(_randomRange, "RandomStepMultiply"), _randomSign)
};

REGISTER_TYPE(DoPunchPosition);
REGISTER_TYPE(DOShakePosition);
REGISTER_TYPE(DoPunchRotation);

// The numbers are places in the offsets table of DOAlignmentScreen::Build. A new or moved value
// must be matched there.
enum class DOAlignmentType { Left = 0, Right = 1, Up = 2, Down = 3, Center = 4 };
REFLECT_ENUM(DOAlignmentType, Left, Right, Up, Down, Center);

/// Moves an element by its own size out of its place, or back.
class DOAlignmentScreen final : public DOAnimation {
public:
    void FillUnset() override {
        if (!_target) _target = RectOf(*this);
    }
    void ReturnToStart() override { _target->SetAnchoredPosition(_rest); }

private:
    // Noted at each play from rest, so a return leads to where the last such play began.
    void Remember() override { _rest = _target->AnchoredPosition(); }
    Sequence Build() override {
        const Vector2 size = _target->Size();
        // In the order of DOAlignmentType. An element of 200 by 100 goes to (-200, 0) for Left and
        // to (0, 100) for Up; Center leads to (0, 0).
        const Vector2 offsets[] = {{-size.X, 0}, {size.X, 0}, {0, size.Y}, {0, -size.Y}, {0, 0}};
        return Single(Tween::AnchoredMove(_target, offsets[static_cast<int>(_type)], _time));
    }

    Ref<RectTransform> _target;
    DOAlignmentType _type = DOAlignmentType::Left;
    float _time = 0.3f;
    Vector2 _rest;

public:
    REFLECT_DERIVED(DOAlignmentScreen, DOAnimation, _target, _type, _time)
};
REGISTER_TYPE(DOAlignmentScreen);

/// Its children hop to their places one after the other.
class DOLocalMoveObjects final : public DOAnimation {
public:
    void ReturnToStart() override {
        for (const auto& [child, place] : _rest) {
            // A child may have been destroyed since it was noted. Only the position is put back,
            // not the rotation.
            if (child) child->SetLocalPosition(place);
        }
    }

private:
    /// Their first places: each play leads away from them.
    void Remember() override {
        for (const Ref<SceneObject>& child : Owner().Children()) {
            // Keeps the place first noted for a child: after a play they all sit at zero, which
            // must not replace it. Children added later are noted at the next play from rest.
            _rest.try_emplace(Ref<Transform>(child->Transform()), child->Transform().LocalPosition());
        }
    }
    Sequence Build() override {
        Sequence all = NewSequence();
        float start = 0;
        for (const Ref<SceneObject>& child : Owner().Children()) {
            // A child that is off takes no turn, so it leaves no gap in the row.
            if (!child->IsActiveSelf()) continue;
            const Ref<Transform> place = child->Transform();
            // The starts are 0.1 apart by default and a hop takes 0.25, so the hops overlap: the
            // third child starts at 0.2 and lands at 0.45. Insert is used because Append would
            // wait for each to end. The ease is set on each tween, as Single isn't used here.
            all.Insert(start, Tween::LocalJump(place, Vector3::Zero, _time, _jumpPower).SetEase(_curve));
            all.Insert(start, Tween::LocalRotate(place, Vector3::Zero, _time).SetEase(_curve));
            if (_particles) all.InsertCallback(start + _time, Bind(this, [this, place] { Burst(place); }));
            start += _insertTime;
        }
        return all;
    }

    void Burst(const Ref<Transform>& place) {
        // Asked again, since the child or the particles may be gone by the time it lands.
        if (!place || !_particles) return;
        // One particle system serves all children, so it is moved to the landing place before it
        // plays.
        _particles->Owner().Transform().SetPosition(place->Position());
        _particles->Play();
    }

    Ref<ParticleSystem> _particles;  // where each of them lands
    float _insertTime = 0.1f;        // from one to the next
    float _time = 0.25f;
    float _jumpPower = 0.25f;
    std::unordered_map<Ref<Transform>, Vector3> _rest;

public:
    REFLECT_DERIVED(DOLocalMoveObjects, DOAnimation, AS(_particles, "ParticleSystem"),
                    AS(_insertTime, "AnimInsertTime"), AS(_time, "AnimTime"), _jumpPower)
};
REGISTER_TYPE(DOLocalMoveObjects);

}  // namespace
}  // namespace game
