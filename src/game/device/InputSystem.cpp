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

Vector2 InputSystem::GetNormalizedDragInput() {
    const Vector2 position = _input->PointerPosition();
    if (!_input->PointerHeld()) return {};
    if (_input->PointerDown()) _previousMousePosition = position;
    return ShareOfScreen(position - std::exchange(_previousMousePosition, position));
}
Vector2 InputSystem::PointerPosition() const { return _input->PointerPosition(); }

bool InputSystem::HasCamera() {
    if (!_mainCamera) _mainCamera = Camera::Main();
    return _mainCamera != nullptr;
}
Vector2 InputSystem::ShareOfScreen(Vector2 pixels) const {
    const Vector2Int size = _screen->Size();
    return {pixels.X / static_cast<float>(size.X), pixels.Y / static_cast<float>(size.Y)};
}

}  // namespace game
