/*
 * Lets one finger turn the planet: the id noted when a drag begins filters the moves and the end
 * that follow, and the controller's own IsDragging keeps a second finger from starting.
 */
#include "game/raids/map/planet/RaidMapPointerInput.h"

#include "engine/screen/Screen.h"
#include "game/raids/map/planet/RaidMapPlanetRotationController.h"

namespace game {

DEFINE_REFLECTION(RaidMapPointerInput, NoBase, _planet)
REGISTER_TYPE(RaidMapPointerInput);

void RaidMapPointerInput::OnPointerDown(const PointerEvent&) {
    if (!_planet->IsDragging()) _planet->Touch();
}

void RaidMapPointerInput::OnBeginDrag(const PointerEvent& event) {
    if (_planet->IsDragging()) return;
    _pointerId = event.PointerId;
    _screenSize = Screen::Current()->Size();
    _planet->BeginDrag();
}

void RaidMapPointerInput::OnDrag(const PointerEvent& event) {
    if (event.PointerId != _pointerId) return;
    // A finger that rests is somewhere else in a window of another size: that is no motion.
    const Vector2Int size = Screen::Current()->Size();
    // The new size is stored even when the move is dropped, so a resize costs one move and the
    // next counts again.
    if (std::exchange(_screenSize, size) == size) _planet->Drag(event.Delta);
}

void RaidMapPointerInput::OnEndDrag(const PointerEvent& event) {
    if (event.PointerId == _pointerId) _planet->EndDrag(!event.IsCanceled);
}

void RaidMapPointerInput::OnDisable() {
    if (_planet) _planet->EndDrag(false);
}

}  // namespace game
