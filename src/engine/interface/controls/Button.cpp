/*
 * Turns pointer events into clicks and into the look of a control's state. Presses change only the
 * look; a click runs the content's operations and then OnClick, provided that the button and the
 * groups above allow it.
 */
#include "engine/interface/controls/Button.h"

#include "engine/data/TypeRegistry.h"
#include "engine/interface/CanvasGroup.h"
#include "engine/interface/RectTransform.h"

namespace engine {

DEFINE_REFLECTION(Button, NoBase, _interactable, _looks, AS(_calls, "OnClick"))
REGISTER_TYPE(Button);
PROPERTY(Button, Interactable, SetInteractable);

void Button::SetInteractable(bool interactable) {
    if (std::exchange(_interactable, interactable) != interactable) ShowState();
}

bool Button::IsInteractable() const {
    const RectTransform* rect = RectOf(*this);
    return _interactable && (!rect || CanvasGroup::AllInteractable(*rect));
}

void Button::OnPointerClick(const PointerEvent&) {
    if (!IsInteractable()) return;
    Invoke(_calls);
    OnClick();
}

void Button::SetPressed(bool pressed) {
    if (std::exchange(_isPressed, pressed) != pressed) ShowState();
}

void Button::ShowState() const {
    // Groups don't count here: below one that is off the button keeps its look but drops clicks.
    _looks.Show(*this, !_interactable ? ControlState::Disabled
                       : _isPressed   ? ControlState::Pressed
                                      : ControlState::Normal);
}

}  // namespace engine
