/*
 * Shows the ring where the finger went down, moves the knob with the drag, and hides both at
 * release or when the hide event comes. The input handler gives distances in screen pixels, so
 * they are divided by the root canvas's pixels per unit before they are used as sizes or offsets.
 */
#include "game/ui/hud/FloatingJoystick.h"

#include "engine/data/TypeRegistry.h"
#include "engine/events/EventHolder.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/RectTransform.h"
#include "engine/objects/SceneObject.h"
#include "game/core/UIEvents.h"
#include "game/device/InputHandler.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"

namespace game {

DEFINE_REFLECTION(FloatingJoystick, NoBase, AS(_ring, "Ring"), AS(_knob, "Knob"))
REGISTER_TYPE(FloatingJoystick);

void FloatingJoystick::OnWake() {
    _ring->Owner().SetActive(false);
    _input->OnPress.Add(Bind<&FloatingJoystick::Show>(this));
    _input->OnDrag.Add(Bind<&FloatingJoystick::MoveKnob>(this));
    _input->OnUnpress.Add(Bind<&FloatingJoystick::Hide>(this));
    EventHolder<UIEvents::OnJoysticHide>::AddListener(Bind<&FloatingJoystick::Hide>(this));
}
/// The display went while the finger was down, and must not come back with a joystick that nobody holds.
void FloatingJoystick::OnDisable() {
    // Switched off directly, without the animation that Hide plays.
    if (_ring) _ring->Owner().SetActive(false);
}
void FloatingJoystick::OnDestroy() {
    // The listeners are kept by the event's type and not by an object here, so this one has to be
    // taken back.
    EventHolder<UIEvents::OnJoysticHide>::RemoveListener(Bind<&FloatingJoystick::Hide>(this));
}

void FloatingJoystick::Show() {
    const Canvas& canvas = *_ring->Canvas();
    _ring->SetPosition(canvas.ScreenToWorld(_input->PressPosition()));
    // With a drag radius of 120 pixels and 2 pixels per unit the ring becomes 2 * 120 / 2 = 120
    // units wide.
    const float diameter = 2 * _input->DragRadius() / canvas.Root().PixelsPerUnit();
    _ring->SetSize({diameter, diameter});
    // The knob still lies where the last drag left it.
    _knob->SetAnchoredPosition({});
    SetActiveWithAnimation(_ring->Owner());
}
void FloatingJoystick::MoveKnob() {
    _knob->SetAnchoredPosition(_input->DragOffset() / _ring->Canvas()->Root().PixelsPerUnit());
}
void FloatingJoystick::Hide() {
    // Release and the hide event can both come for one press; the second finds the ring off and
    // starts no animation.
    if (_ring->Owner().IsActiveSelf()) SetInactiveWithAnimation(_ring->Owner());
}

}  // namespace game
