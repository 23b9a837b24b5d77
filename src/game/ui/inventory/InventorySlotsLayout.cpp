/*
 * Deals the catalogue's places for one category out to a fixed set of slot views and draws in them
 * what is equipped. Open hands out places only when the category changes, then calls Redraw, which
 * asks the services for the item and level of each view's type. The levels last shown are kept
 * between redraws, so that a rise can be noticed.
 */
#include "game/ui/inventory/InventorySlotsLayout.h"

#include "game/inventory/IInventoryService.h"
#include "game/inventory/IInventoryUpgradesService.h"
#include "game/inventory/InventoryCatalogue.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"

namespace game {

DEFINE_REFLECTION(InventorySlotsLayout, NoBase, _slotViews, _shownWhenFull)
REGISTER_TYPE(InventorySlotsLayout);

void InventorySlotsLayout::Open(InventoryCategory category) {
    if (std::exchange(_category, category) != category) {
        auto view = _slotViews.begin();
        for (const InventorySlotData& slot : _services->Catalogue.Items().SlotsData) {
            if (slot.Category == category && view != _slotViews.end()) (*view++)->SetPlace(slot);
        }
        // Forgotten with the old page, so coming back to it doesn't knock for levels gained in
        // between.
        _levels.clear();
    }
    Redraw();
}

void InventorySlotsLayout::Redraw() {
    bool isFull = true;
    for (const Ref<InventoryItemSlotView>& view : _slotViews) {
        const InventoryItemType type = view->ItemType();
        const Ref<IInventoryItem> item = _services->Inventory.GetEquippedItem(type);
        isFull = isFull && item;
        view->SetItem(item);
        const int level = _services->Upgrades.GetUpgradeLevel(type);
        view->SetLevel(level, item && _services->Upgrades.IsUpgradeAvailable(type));
        // A type seen for the first time is only recorded. With 3 stored and 4 now, exchange gives
        // back 3, and 3 < 4 knocks; a drop to 2 is stored quietly.
        const auto [shown, isFirst] = _levels.emplace(type, level);
        if (!isFirst && std::exchange(shown->second, level) < level) view->Knock();
    }
    if (!_shownWhenFull || _shownWhenFull->IsActiveSelf() == isFull) return;
    isFull ? SetActiveWithAnimation(_shownWhenFull) : _shownWhenFull->SetActive(false);
}

Ref<InventoryItemSlotView> InventorySlotsLayout::GetView(InventoryItemType type) const {
    const auto found = std::ranges::find_if(_slotViews, [&](const auto& view) { return view->ItemType() == type; });
    return found == _slotViews.end() ? Ref<InventoryItemSlotView>() : *found;
}

}  // namespace game
