#pragma once

#include "game/inventory/InventoryItem.h"

namespace game {

class IInventoryItemViewFactory;
class InventoryItemView;

/// Lets things fly between their places, in real time and over all else below its parent.
class InventoryItemMoveAnimator final : public Component {
public:
    void Construct(IInventoryItemViewFactory& factory) { _factory = &factory; }

    struct Stop {
        Vector3 Position;  // in the world
        Vector2 Size;
    };
    /// `onLanded` comes once: at the end, or with Complete.
    void Animate(const Ref<IInventoryItem>& item, const Stop& from, const Stop& to, Callback onLanded = {},
                 float delay = 0);
    /// All land now.
    void Complete();
    bool IsMoving() const { return !_flights.empty(); }

    DECLARE_REFLECTION(InventoryItemMoveAnimator)

private:
    struct Flight {
        int Number;
        Ref<InventoryItemView> View;
        Tween Move;
        Callback OnLanded;
    };
    void Land(int number);

    float _moveTime = 0.28f;
    Ease _moveCurve = Ease::InOutCubic;

    IInventoryItemViewFactory* _factory = nullptr;
    std::vector<Flight> _flights;
    int _lastNumber = 0;
};

}  // namespace game
