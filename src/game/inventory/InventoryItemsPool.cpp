/*
 * Looks up drops by id or picks a random one that passes a filter. The random picks share one
 * helper, which leaves out entries without an item and gives null when nothing fits.
 */
#include "game/inventory/InventoryItemsPool.h"

namespace game {

REGISTER_TYPE(InventoryItemsPool);

namespace {

// The item is tested before fits is called, so a filter may use entry.Item without a check of its
// own.
template <class Fits>
Ptr<InventoryItemData> PickWhere(const std::vector<InventoryItemsPool::Entry>& entries, Fits fits) {
    const auto picked = Random::Shared().Pick(entries, [&](const auto& entry) { return entry.Item && fits(entry); });
    return picked ? picked->Item : nullptr;
}
// An entry with no rarities listed never passes this, though the pick without a rarity can still
// return it.
bool DropsAs(const InventoryItemsPool::Entry& entry, InventoryRarityType rarity) {
    return std::ranges::find(entry.Rarities, rarity) != entry.Rarities.end();
}

}  // namespace

Ptr<InventoryItemData> InventoryItemsPool::GetItemByID(std::string_view id) const {
    const auto found =
        std::ranges::find_if(Items, [&](const Entry& entry) { return entry.Item && entry.Item->ID == id; });
    return found == Items.end() ? nullptr : found->Item;
}

Ptr<InventoryItemData> InventoryItemsPool::GetRandomItem() const {
    return PickWhere(Items, [](const Entry&) { return true; });
}
Ptr<InventoryItemData> InventoryItemsPool::GetRandomItem(InventoryRarityType rarityType) const {
    const auto item = PickWhere(Items, [&](const Entry& entry) { return DropsAs(entry, rarityType); });
    // Of the random picks, only this one logs when nothing fits.
    if (!item)
        Log::Warning(Format("InventoryItemsPreset [{0}] cannot find items with rarity: {1}", Name(), rarityType));
    return item;
}
Ptr<InventoryItemData> InventoryItemsPool::GetRandomItem(InventoryRarityType rarityType,
                                                         InventorySpecialType specialType) const {
    return PickWhere(Items, [&](const Entry& entry) {
        return DropsAs(entry, rarityType) && entry.Item->SpecialType == specialType;
    });
}

}  // namespace game
