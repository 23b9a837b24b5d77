/*
 * Offers upgrades of worn items as a single step, as many steps as can be paid for one item, or
 * the best steps across a category. The const methods only calculate, while the three upgrading
 * ones pay and write levels to the record. GetAutoUpgradeCost and AutoUpgrade use the same plan,
 * so the price shown is that of the steps then tried.
 */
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
    // Held as references, so all of these must outlive the service.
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
    // The price of the steps she can pay for now, not of all up to the highest level. The item
    // must not be null, as the plan reads its data.
    PayList GetMaxUpgradeCost(const Ref<IInventoryItem>& item) const override { return PlanFor({item}).Cost; }
    PayList GetAutoUpgradeCost(InventoryCategory category) const override { return PlanFor(WornIn(category)).Cost; }

private:
    // An item stands in Steps once for each level it gains.
    struct Plan {
        InventoryItems Steps;  // what is worn where the next step is made
        PayList Cost;          // of all, an entry for each resource
    };
    Plan PlanFor(const InventoryItems& items) const;
    InventoryItems WornIn(InventoryCategory category) const;
    PayList CostFrom(InventoryItemType type, int level) const;
    /// One step: what was paid for it, or nothing when she can't have it.
    std::optional<PayList> TryUpgrade(InventoryItemType type);
    void Complete(InventoryUpgradeOperationResult& result);

    Services _services;
};

}  // namespace game
