#pragma once

#include "game/inventory/IInventoryUpgradesService.h"

namespace game {

class IInventoryService;
class InventoryCatalogue;
class InventoryRecord;
class IPaymentService;
class IPaySummarizer;

class InventoryUpgradesService final : public Object, public IInventoryUpgradesService {
public:
    struct Services : Dependencies {
        InventoryRecord& Record;
        InventoryCatalogue& Catalogue;
        IInventoryService& Inventory;
        IPaymentService& Payment;
        IPaySummarizer& Prices;
    };
    explicit InventoryUpgradesService(Services services) : _services(std::move(services)) {}

    void Upgrade(const Ref<IInventoryItem>& item) override;
    InventoryUpgradeOperationResult MaxUpgrade(const Ref<IInventoryItem>& item) override;
    InventoryUpgradeOperationResult AutoUpgrade(InventoryCategory category) override;

    int GetUpgradeLevel(InventoryItemType type) const override;
    int MaxUpgradeLevel() const override;
    PayList GetUpgradeCost(InventoryItemType type) const override;
    bool IsUpgradeAvailable(InventoryItemType type) const override;
    bool IsAutoUpgradeAvailable(InventoryCategory category) const override;

private:
    /// One step: what was paid for it, or nothing when she can't have it.
    std::optional<PayList> TryUpgrade(InventoryItemType type);
    /// The lowest place of the category that she can improve now. Null without one.
    Ref<IInventoryItem> FindLowest(InventoryCategory category) const;
    void Complete(InventoryUpgradeOperationResult& result);

    Services _services;
};

}  // namespace game
