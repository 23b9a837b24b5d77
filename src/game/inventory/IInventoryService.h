#pragma once

#include "game/inventory/InventoryItem.h"

namespace game {

class IInventoryService {
public:
    virtual ~IInventoryService() = default;
    virtual std::vector<Ref<IInventoryItem>> GetEquippedItems() = 0;
};

/// Slots are upgraded, not items: whatever is worn there has the slot's level.
class IInventoryUpgradesService {
public:
    virtual ~IInventoryUpgradesService() = default;
    virtual int GetUpgradeLevel(const Ref<IInventoryItem>& item) = 0;
    virtual int GetUpgradeLevel(InventoryItemType slot) = 0;
    virtual int MaxUpgradeLevel() const = 0;
    /// There is a next level, and the player can pay for it now.
    virtual bool IsUpgradeAvailable(const Ref<IInventoryItem>& item) = 0;
    Event<InventoryItemType> OnUpgraded;
};

/// All definitions, and how rarities rank.
class IInventoryCatalogue {
public:
    virtual ~IInventoryCatalogue() = default;
    /// Null for an unknown one.
    virtual const InventoryItemData* GetItemData(std::string_view id) const = 0;
    virtual bool IsHigherRarity(InventoryRarity rarity, InventoryRarity compared) const = 0;
};

}  // namespace game
