#pragma once

#include "engine/animation/TweenRecord.h"
#include "engine/math/Quaternion.h"

namespace engine {
class Random;
}

namespace engine::detail {

/// start + (end - start) * way, where the ends come out exactly.
template <class T>
T Blend(const T& start, const T& end, double way) {
    if (way == 0) return start;
    if (way == 1) return end;
    if constexpr (std::is_same_v<T, int>) {
        return RoundToInt(start + (static_cast<double>(end) - start) * way);
    } else {
        return start + (end - start) * static_cast<float>(way);
    }
}

/// Turns about one axis, the shortest way; what overshoots turns further.
Quaternion Blend(const Quaternion& start, const Quaternion& end, double way);

/// What all motions of one type have in common: a start and an end that can be set from outside.
template <class T>
class ValueMotion : public TweenMotion {
public:
    explicit ValueMotion(const T& end) : End(end) {}

    void SetStart(const T& start, bool immediately) {
        Start = start;
        _knowsStart = true;
        if (!immediately) return;
        _hasShown = true;
        Write(start);
    }
    virtual void ChangeEnd(const T& end) { End = end; }

    void Begin(bool isCarried) override {
        if (!_knowsStart) Start = Read();
        _knowsStart = _hasShown = true;
        if constexpr (requires(T a) { a - a; }) {
            if (isCarried) _carried = Read() - Start;
        }
    }
    void Show(const TweenPoint& point) override {
        T value = At(point);
        if constexpr (requires(T a) { a + a; }) {
            if (point.IsCarried) value = value + _carried;
        }
        Write(value);
    }
    bool HasShown() const override { return _hasShown; }

protected:
    virtual T Read() = 0;
    virtual void Write(const T& value) = 0;
    virtual T At(const TweenPoint& point) { return Blend(Start, End, point.Eased + point.Passes); }

    T Start{};
    T End;

private:
    T _carried{};
    bool _knowsStart = false;
    bool _hasShown = false;
};

/// Moves whatever can be read and written.
template <class T>
class PropertyMotion : public ValueMotion<T> {
public:
    PropertyMotion(Delegate<T()> get, Delegate<void(T)> set, const T& end)
        : ValueMotion<T>(end), _get(std::move(get)), _set(std::move(set)) {}
    bool IsAlive() const override { return _set.IsAlive(); }

protected:
    T Read() override { return _get ? _get() : this->Start; }
    void Write(const T& value) override { _set(value); }

private:
    Delegate<T()> _get;
    Delegate<void(T)> _set;
};

/// A new tween with a motion of its own.
template <class Motion, class... Args>
TweenRecord& NewTweenOf(Object* target, float seconds, Args&&... args) {
    TweenRecord& tween = NewTween(seconds);
    if (target) tween.Target = *target;
    tween.Emplace<Motion>(std::forward<Args>(args)...);
    return tween;
}

/// Swings of any property, as Tween::PunchPosition and its like describe them.
Tween PunchProperty(Object& target, Delegate<Vector3()> get, Delegate<void(Vector3)> set, Vector3 strength,
                    float seconds, int vibrato, float elasticity);
Tween ShakeProperty(Object& target, Delegate<Vector3()> get, Delegate<void(Vector3)> set, float seconds,
                    Vector3 strength, int vibrato, float randomness, bool fadeOut);

/// For what only has to look random. Never the game's shared source, whose order the rules rely on.
Random& AnimationRandom();

/// A property with a getter and a setter: `AnimateMember<&Transform::Position, &Transform::SetPosition>(..)`.
template <auto Get, auto Set, class T, class Value>
TweenOf<Value> AnimateMember(const Ref<T>& target, const Value& end, float seconds) {
    return AnimateProperty<Value>(*target, Bind<Get>(&*target), Bind<Set>(&*target), end, seconds);
}

/// One part of such a property; the others are left to whoever moves them.
template <auto Part, auto Get, auto Set, class T>
TweenOf<float> AnimatePart(const Ref<T>& target, float end, float seconds) {
    const Delegate<float()> get(LifeOf(*target), &*target,
                                [](void* object) { return (static_cast<T*>(object)->*Get)().*Part; });
    const Delegate<void(float)> set(LifeOf(*target), &*target, [](void* object, float value) {
        auto whole = (static_cast<T*>(object)->*Get)();
        whole.*Part = value;
        (static_cast<T*>(object)->*Set)(whole);
    });
    return AnimateProperty<float>(*target, get, set, end, seconds);
}

}  // namespace engine::detail
