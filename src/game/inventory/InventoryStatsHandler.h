#pragma once

#include "game/economy/stats/Stat.h"
#include "game/inventory/InventoryTypes.h"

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

    /// Counts anew what is worn now in the places of these.
    void Refresh(Items changed);
    void Count(InventoryItemType place);
    void AddStats(const Ref<IInventoryItem>& item);
    void RecalculatePower();

    Services _services;
    Subscriptions _subscriptions;
    std::map<InventoryItemType, Ref<IStatModifySource>> _counted;  // what counts in each place
};

}  // namespace game
