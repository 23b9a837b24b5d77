#pragma once

#include "game/economy/payment/IPayData.h"
#include "game/inventory/InventoryItem.h"

namespace game {

struct InventoryUpgradeItemResult {
    Ref<IInventoryItem> Item;
    int PreviousLevel = 0;
    int CurrentLevel = 0;
    PayList SpentResources;  // an entry for each resource

    int UpgradeSteps() const { return CurrentLevel - PreviousLevel; }
};

struct InventoryUpgradeOperationResult {
    std::vector<InventoryUpgradeItemResult> ChangedItems;
    PayList TotalSpent;  // an entry for each resource
    int TotalUpgradeSteps = 0;

    bool HasChanges() const { return !ChangedItems.empty(); }
};

/// Places are upgraded, not items: whatever is worn there has the place's level. Levels begin at 1.
class IInventoryUpgradesService {
public:
    virtual ~IInventoryUpgradesService() = default;

    /// After each step that was paid.
    Event<InventoryItemType> OnUpgraded;
    /// After MaxUpgrade and AutoUpgrade, when something changed.
    Event<const InventoryUpgradeOperationResult&> OnUpgradeOperationCompleted;

    /// One step, if she can pay for it.
    virtual void Upgrade(const Ref<IInventoryItem>& item) = 0;
    /// As many as she can pay for.
    virtual InventoryUpgradeOperationResult MaxUpgrade(const Ref<IInventoryItem>& item) = 0;
    /// As many steps as she can pay for, in all places of the category where she wears something. First comes always
    /// what makes her strongest for its price.
    virtual InventoryUpgradeOperationResult AutoUpgrade(InventoryCategory category) = 0;

    virtual int GetUpgradeLevel(InventoryItemType type) const = 0;
    virtual int MaxUpgradeLevel() const = 0;
    /// Of the next step. Empty for what can't be upgraded.
    virtual PayList GetUpgradeCost(InventoryItemType type) const = 0;
    /// There is a next level, and the player can pay for it now.
    virtual bool IsUpgradeAvailable(InventoryItemType type) const = 0;
    virtual bool IsAutoUpgradeAvailable(InventoryCategory category) const = 0;
    // All that MaxUpgrade and AutoUpgrade would spend now, an entry for each resource.
    virtual PayList GetMaxUpgradeCost(const Ref<IInventoryItem>& item) const = 0;
    virtual PayList GetAutoUpgradeCost(InventoryCategory category) const = 0;

    bool IsMaxUpgradeLevel(InventoryItemType type) const { return GetUpgradeLevel(type) >= MaxUpgradeLevel(); }
};

}  // namespace game
