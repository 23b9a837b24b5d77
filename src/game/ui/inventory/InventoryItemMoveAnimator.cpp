/*
 * Flies item views from one place to another. Animate creates a view and a tween and lists them as
 * a flight; Land ends a flight, whether its tween has finished or Complete cuts it short.
 */
#include "game/ui/inventory/InventoryItemMoveAnimator.h"

#include "game/ui/inventory/IInventoryItemViewFactory.h"
#include "game/ui/inventory/InventoryItemView.h"

namespace game {

DEFINE_REFLECTION(InventoryItemMoveAnimator, NoBase, _moveTime, _moveCurve)
REGISTER_TYPE(InventoryItemMoveAnimator);

void InventoryItemMoveAnimator::Animate(const Ref<IInventoryItem>& item, const Stop& from, const Stop& to,
                                        Callback onLanded, float delay) {
    const Ref<InventoryItemView> view = _factory->Create(item, Ref(Owner()));
    view->Rect().SetPosition(from.Position);
    // The tween's callback is made before the flight is listed, so it finds it later by number;
    // positions in the list shift.
    const int number = ++_lastNumber;
    const auto move = [view = view.Get(), from, to](float progress) {
        view->Rect().SetPosition(Lerp(from.Position, to.Position, progress));
        // Swells on the way: 1.25 times the size halfway, as sin(pi / 2) is 1, and plain at both
        // ends.
        view->SetSize(Lerp(from.Size, to.Size, progress) *
                      (1 + 0.25f * std::sin(progress * std::numbers::pi_v<float>)));
    };
    // Sets the starting size now, or it would be wrong during the delay.
    move(0);
    const Tween tween = Tween::Value(0.0f, 1.0f, _moveTime, Bind(view.Get(), move))
                            .SetDelay(delay)
                            .SetEase(_moveCurve)
                            .SetUnscaled()
                            .OnComplete(Bind(this, [this, number] { Land(number); }));
    _flights.push_back({number, view, tween, std::move(onLanded)});
}

void InventoryItemMoveAnimator::Land(int number) {
    const auto found = std::ranges::find(_flights, number, &Flight::Number);
    if (found == _flights.end()) return;
    const Flight flight = std::move(*found);
    // Out of the list before the callback, which may start new flights or call Complete without
    // landing this one twice.
    _flights.erase(found);
    flight.Move.Kill();
    if (flight.View) flight.View->Despawn();
    if (flight.OnLanded) flight.OnLanded();
}

void InventoryItemMoveAnimator::Complete() {
    while (!_flights.empty()) Land(_flights.front().Number);
}

}  // namespace game
