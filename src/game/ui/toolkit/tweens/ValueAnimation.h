#pragma once

#include "game/ui/toolkit/tweens/DOAnimation.h"

namespace game {

/// Leads one value of a component from its start to its end. `Access` says which: how it is read, written and animated.
template <class Access>
class ValueAnimation : public DOAnimation {
public:
    using Target = typename Access::Target;
    using Value = decltype(Access::Get(std::declval<Target&>()));

    void FillUnset() override {
        if (!_target) _target = Owner().template Get<Target>();
    }
    void ReturnToStart() override {
        if (_target && (_startValue || _rest)) Access::Set(*_target, _startValue ? *_startValue : *_rest);
    }

protected:
    virtual TweenOf<Value> Animate(float seconds) const { return Access::Animate(_target, _endValue, seconds); }
    void Remember() override {
        if (_target) _rest = Access::Get(*_target);
    }
    Sequence Build() override {
        TweenOf<Value> tween = Animate(_time);
        if (_startValue) tween.From(*_startValue, _setImmediately);
        return Single(tween);
    }

    Ref<Target> _target;               // unset: the one beside it
    std::optional<Value> _startValue;  // none: what it has then
    bool _setImmediately = true;       // also while it waits in a sequence
    Value _endValue{};
    float _time = 0.3f;

private:
    std::optional<Value> _rest;

public:
    REFLECT_DERIVED(ValueAnimation, DOAnimation, _target, _startValue, _setImmediately, _endValue, _time)
};

/// A value with a getter and a setter.
template <class Component, auto Getter, auto Setter>
struct PropertyAccess {
    using Target = Component;
    static auto Get(Target& target) { return (target.*Getter)(); }
    static void Set(Target& target, const decltype(Get(std::declval<Target&>()))& value) { (target.*Setter)(value); }
    static auto Animate(const Ref<Target>& target, const decltype(Get(std::declval<Target&>()))& end, float seconds) {
        return Tween::Animate(target, &Get, &Set, end, seconds);
    }
};

}  // namespace game
