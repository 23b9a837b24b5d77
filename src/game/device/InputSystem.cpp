/*
 * Passes an element's pointer events on as touch, release and drag, but only while a main camera
 * can be found. Construct must have run before OnStart and before positions or drags are read.
 */
#include "game/device/InputSystem.h"

#include "engine/input/Input.h"
#include "engine/screen/Screen.h"

namespace game {

DEFINE_REFLECTION(InputSystem, NoBase, _multiTouchEnabled)
REGISTER_TYPE(InputSystem);

void InputSystem::Construct(Input& input, Screen& screen) {
    _input = Ref<Input>(input);
    _screen = Ref<Screen>(screen);
}
void InputSystem::OnStart() { _input->SetMultiTouch(_multiTouchEnabled); }

void InputSystem::OnPointerDown(const PointerEvent&) {
    if (HasCamera()) OnTouch();
}
void InputSystem::OnPointerUp(const PointerEvent&) {
    if (HasCamera()) OnRelease();
}
void InputSystem::OnDrag(const PointerEvent& event) {
    if (HasCamera()) OnDragAction(ShareOfScreen(event.Delta));
}

Vector2 InputSystem::PointerPosition() const { return _input->PointerPosition(); }

bool InputSystem::HasCamera() {
    // Looked up again whenever the kept camera is gone.
    if (!_mainCamera) _mainCamera = Camera::Main();
    return _mainCamera != nullptr;
}
Vector2 InputSystem::ShareOfScreen(Vector2 pixels) const {
    const Vector2Int size = _screen->Size();
    return {pixels.X / static_cast<float>(size.X), pixels.Y / static_cast<float>(size.Y)};
}

}  // namespace game
