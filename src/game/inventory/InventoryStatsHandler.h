#pragma once

namespace game {

class IInventoryItem;
class IInventoryService;
class IInventoryUpgradesService;
class InventoryCatalogue;

/// Adds to the hero's stats what her equipment gives, for the whole run. Without an inventory there is nothing to add.
class InventoryStatsHandler final : public Object {
public:
    struct Services : Dependencies {
        ICharacterStatsProvider& Stats;
        Optional<IInventoryService> Inventory;
        Optional<IInventoryUpgradesService> Upgrades;
        Optional<InventoryCatalogue> Catalogue;
        Optional<ITotalPowerProvider> TotalPower;
    };
    explicit InventoryStatsHandler(Services services) : _services(std::move(services)) {}

    /// Adds what is worn already and follows every change from then on.
    void Initialize();

private:
    using Items = std::span<const Ref<IInventoryItem>>;

    void Equip(Items items);
    void Refresh(Items upgraded);
    void AddStats(const Ref<IInventoryItem>& item);
    void RemoveStats(const Ref<IInventoryItem>& item);
    void RecalculatePower();

    Services _services;
    Subscriptions _subscriptions;
};

}  // namespace game
