/*
 * Forwards calls that scenes make by name to the inventory service, and keeps no state beyond the
 * pointer to it.
 */
#include "game/inventory/InventoryActivator.h"

#include "game/inventory/IInventoryService.h"

namespace game {

REGISTER_TYPE(InventoryActivator);
REGISTER_TYPE(InventoryCategoryUnlocker);
CALLABLE(InventoryActivator, Activate);
CALLABLE(InventoryCategoryUnlocker, UnlockCategory, GiveItem);

void InventoryActivator::Activate() {
    _inventory->UnlockFeature();
    _inventory->UnlockCategory(InventoryCategory::Attachments);
}

void InventoryCategoryUnlocker::UnlockCategory(InventoryCategory category) { _inventory->UnlockCategory(category); }
void InventoryCategoryUnlocker::GiveItem(Ptr<InventoryItemData> data) {
    // An event without an item gives nothing; the check comes before the dereference that AddItem
    // needs.
    if (!data) return Log::Error("InventoryItemData is null.");
    _inventory->AddItem(*data);
}

}  // namespace game
