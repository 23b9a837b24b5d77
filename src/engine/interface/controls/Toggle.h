#pragma once

#include "engine/data/Reflect.h"
#include "engine/events/Event.h"
#include "engine/interface/pointer/PointerEvents.h"
#include "engine/objects/Component.h"

namespace engine {

class SceneObject;

/// Changes with each click.
class Toggle final : public Component, public IPointerClick {
public:
    bool IsOn() const { return _isOn; }
    void SetOn(bool on);
    void SetSilently(bool on);
    /// Active while the toggle is on.
    void SetMark(const Ref<SceneObject>& mark);
    /// Only when the value really changes, by the player or by code, inside the write.
    Event<bool> OnChanged;

    void OnPointerClick(const PointerEvent&) override { SetOn(!_isOn); }
    void OnEnable() override { SetSilently(_isOn); }

    DECLARE_REFLECTION(Toggle)

private:
    bool _isOn = false;
    Ref<SceneObject> _mark;
};

}  // namespace engine
