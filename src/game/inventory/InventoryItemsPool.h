#pragma once

#include "game/inventory/InventoryItemData.h"

namespace game {

/// Things that may drop, and in which rarities.
class InventoryItemsPool final : public Asset {
public:
    struct Entry {
        Ptr<InventoryItemData> Item;
        std::vector<InventoryRarityType> Rarities;
        REFLECT(Entry, Item, Rarities)
    };
    std::vector<Entry> Items;

    int ItemCount() const { return static_cast<int>(Items.size()); }
    /// Null for an unknown one.
    Ptr<InventoryItemData> GetItemByID(std::string_view id) const;
    // Null when there is none.
    Ptr<InventoryItemData> GetRandomItem() const;
    Ptr<InventoryItemData> GetRandomItem(InventoryRarityType rarityType) const;
    /// Of exactly this special type.
    Ptr<InventoryItemData> GetRandomItem(InventoryRarityType rarityType, InventorySpecialType specialType) const;

    REFLECT(InventoryItemsPool, Items)
};

}  // namespace game
