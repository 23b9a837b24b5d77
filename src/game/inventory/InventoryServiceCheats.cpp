/*
 * Lets developers add, remove, unlock, equip, merge and upgrade from the debug panel. The actions
 * go through the same services as the rest of the game, so records, events and checks behave as
 * they do elsewhere. Initialize puts the object on the panel, and the actions read its fields for
 * the item, the rarity and the count at the moment of the call.
 */
#include "game/inventory/InventoryServiceCheats.h"

#include "engine/debug/DebugPanel.h"
#include "game/core/ICheatService.h"
#include "game/inventory/IInventoryMergeService.h"
#include "game/inventory/IInventoryService.h"
#include "game/inventory/IInventoryUpgradesService.h"
#include "game/inventory/InventoryCatalogue.h"

namespace game {

PROPERTY(InventoryServiceCheats, Worn);
CALLABLE(InventoryServiceCheats, AddItem, AddRandomItem, AddRandomItems, AddAllItems, AddAllMergeItems,
         AddAllAttachmentsItems, AddAllItemsWithSelectedRarity, RemoveAllItems, UnlockFeature, UnlockMergeCategory,
         UnlockAttachmentsCategory, AutoEquip, UnequipAll, AutoMerge, UpgradeGun);

void InventoryServiceCheats::Initialize() { _services.Cheats.RegisterDebugObject(Ref<Object>(this), "Inventory"); }

void InventoryServiceCheats::AddItem() {
    _services.Inventory.AddItem(_services.Inventory.CreateItem(ItemId, {RarityType}));
}
void InventoryServiceCheats::AddRandomItem() { _services.Inventory.AddRandomItem({RarityType}); }
void InventoryServiceCheats::AddRandomItems() { _services.Inventory.AddRandomItems(RandomItemCount, {RarityType}); }

void InventoryServiceCheats::AddAll(InventoryCategory category) {
    for (const Ptr<InventoryItemData>& data : _services.Catalogue.Items().ItemsData) {
        // Items come in the rarity of their own definition here. The rarity chosen on the panel
        // counts in AddAllItemsWithSelectedRarity.
        if (category == InventoryCategory::All || data->Category == category) _services.Inventory.AddItem(*data);
    }
}
void InventoryServiceCheats::AddAllItemsWithSelectedRarity() {
    for (const Ptr<InventoryItemData>& data : _services.Catalogue.Items().ItemsData) {
        _services.Inventory.AddItem(_services.Inventory.CreateItem(data->ID, {RarityType}));
    }
}
void InventoryServiceCheats::RemoveAllItems() {
    // The list is a copy, so removing from the inventory doesn't disturb the loop. Worn items are
    // taken off by RemoveItem itself.
    for (const Ref<IInventoryItem>& item : _services.Inventory.GetAllItems()) _services.Inventory.RemoveItem(item);
}

// True marks the unlock as forced, which is passed on to those who hear of it.
void InventoryServiceCheats::UnlockFeature() { _services.Inventory.UnlockFeature(true); }
void InventoryServiceCheats::UnlockMergeCategory() { _services.Inventory.UnlockCategory(InventoryCategory::Merge); }
void InventoryServiceCheats::UnlockAttachmentsCategory() {
    _services.Inventory.UnlockCategory(InventoryCategory::Attachments);
}

void InventoryServiceCheats::AutoEquip() { _services.Inventory.AutoEquip(); }
void InventoryServiceCheats::UnequipAll() {
    // Goes through a list made beforehand, as each step shortens the record's own.
    for (const auto& item : _services.Inventory.GetEquippedItems()) _services.Inventory.UnequipItem(item);
}
void InventoryServiceCheats::AutoMerge() { _services.Merges.AutoMergeItems(); }
void InventoryServiceCheats::UpgradeGun() {
    _services.Upgrades.Upgrade(_services.Inventory.GetEquippedItem(InventoryItemType::RangeWeapon));
}

std::string InventoryServiceCheats::Worn() const {
    std::string text;
    for (const Ref<IInventoryItem>& item : _services.Inventory.GetEquippedItems()) {
        // The text is empty for the first item alone, so the comma stands between items and not
        // before them. The level is that of the place, asked for by type.
        text += Format("{0}{1} {2} lvl {3}", text.empty() ? "" : ", ", item->ID(), item->Rarity().ToString(),
                       _services.Upgrades.GetUpgradeLevel(item->Data().Type));
    }
    return text.empty() ? "—" : text;
}

}  // namespace game
