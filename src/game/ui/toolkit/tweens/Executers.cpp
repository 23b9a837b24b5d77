/*
 * Small deeds that a content author can hang on a moment, such as the start or end of a pause.
 * Each has a target and does one thing to it in Execute; Revert does the opposite where there is
 * one. A deed without a target does nothing. They keep no record of what they found, so Revert
 * works from the settings alone.
 */
#include "game/ui/toolkit/tweens/DOAnimation.h"
#include "game/ui/toolkit/tweens/UniversalExecuter.h"

namespace game {
namespace {

// Switches an object on or off. Revert sets the opposite of the chosen state, not the state from
// before: with _activationState false, an object that was off already is on after Revert.
class ActivationExecuter final : public UniversalExecuter {
public:
    void Execute() override { Switch(_activationState); }
    void Revert() override { Switch(!_activationState); }

private:
    void Switch(bool on) {
        if (_target) _target->SetActive(on);
    }
    bool _activationState = false;
    Ref<SceneObject> _target;

public:
    REFLECT_DERIVED(ActivationExecuter, UniversalExecuter, _activationState, _target)
};

// The same for a single component, whose object stays as it is.
class EnableExecuter final : public UniversalExecuter {
public:
    void Execute() override { Switch(_state); }
    void Revert() override { Switch(!_state); }

private:
    void Switch(bool on) {
        if (_component) _component->SetEnabled(on);
    }
    bool _state = false;
    Ref<Component> _component;

public:
    REFLECT_DERIVED(EnableExecuter, UniversalExecuter, _state, _component)
};

class ParticleExecuter final : public UniversalExecuter {
public:
    void Execute() override {
        if (_target) _target->Play();
    }
    void Revert() override {
        if (_target) _target->Stop();
    }

private:
    Ref<ParticleSystem> _target;

public:
    REFLECT_DERIVED(ParticleExecuter, UniversalExecuter, _target)
};

class DOAnimationExecuter final : public UniversalExecuter {
public:
    void Execute() override {
        if (_animation) _animation->PlayAnim();
    }
    // Leaves the object where the motion was stopped; it doesn't go back to its start.
    void Revert() override {
        if (_animation) _animation->Stop();
    }

private:
    Ref<DOAnimation> _animation;

public:
    REFLECT_DERIVED(DOAnimationExecuter, UniversalExecuter, _animation)
};

/// Sets those parameters that have a name.
class AnimatorParameterExecuter final : public UniversalExecuter {
public:
    void Execute() override {
        if (!_animator) return;
        if (!_bool.empty()) _animator->SetBool(_bool, _boolValue);
        if (!_float.empty()) _animator->SetFloat(_float, _floatValue);
        if (!_trigger.empty()) _animator->SetTrigger(_trigger);
        if (!_int.empty()) _animator->SetInt(_int, _intValue);
    }
    // The old values aren't kept, so there is nothing to go back to.
    void Revert() override {}

private:
    Ref<Animator> _animator;
    std::string _bool;
    bool _boolValue = false;
    std::string _float;
    float _floatValue = 0;
    std::string _trigger;
    std::string _int;
    int _intValue = 0;

public:
    // The names in quotes are those that reflection knows. A member can be renamed without harm to
    // them, but a changed quote no longer matches what was stored under it.
    REFLECT_DERIVED(AnimatorParameterExecuter, UniversalExecuter, _animator, AS(_bool, "BoolParameter"), _boolValue,
                    AS(_float, "FloatParameter"), _floatValue, AS(_trigger, "TriggerParameter"),
                    AS(_int, "IntParameter"), _intValue)
};

REGISTER_TYPE(ActivationExecuter);
REGISTER_TYPE(EnableExecuter);
REGISTER_TYPE(ParticleExecuter);
REGISTER_TYPE(DOAnimationExecuter);
REGISTER_TYPE(AnimatorParameterExecuter);

}  // namespace
}  // namespace game
