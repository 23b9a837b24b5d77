#pragma once

#include "game/inventory/InventoryItemData.h"

namespace game {

/// A thing that the player has. Several may be of one definition. It never changes: who wants another rarity makes
/// another item.
class IInventoryItem {
public:
    virtual ~IInventoryItem() = default;
    /// Its own, stored in saves.
    virtual const std::string& UniqueID() const = 0;
    virtual const InventoryItemData& Data() const = 0;
    virtual InventoryRarity Rarity() const = 0;

    /// Of its definition.
    const std::string& ID() const { return Data().ID; }
};

using InventoryItems = std::vector<Ref<IInventoryItem>>;

}  // namespace game
