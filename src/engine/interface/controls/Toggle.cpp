/*
 * Keeps an on/off state and shows it by switching an optional mark; SetOn raises OnChanged after
 * both are updated, and SetSilently leaves the event out.
 */
#include "engine/interface/controls/Toggle.h"

#include "engine/data/TypeRegistry.h"
#include "engine/objects/SceneObject.h"

namespace engine {

DEFINE_REFLECTION(Toggle, NoBase, _isOn, _mark)
REGISTER_TYPE(Toggle);
PROPERTY(Toggle, IsOn, SetOn);

void Toggle::SetOn(bool on) {
    if (_isOn == on) return;
    SetSilently(on);
    OnChanged(on);
}

void Toggle::SetMark(const Ref<SceneObject>& mark) {
    _mark = mark;
    SetSilently(_isOn);
}

void Toggle::SetSilently(bool on) {
    _isOn = on;
    if (_mark) _mark->SetActive(on);
}

}  // namespace engine
