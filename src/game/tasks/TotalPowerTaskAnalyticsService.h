/*
 * Declares the reporter of power tasks and the record that makes it report each only once, also
 * after a restart. The service reads its figures from the other services at the moment a task
 * starts and keeps none of them itself.
 */
#pragma once

#include "game/save/SavedRecord.h"

namespace game {

class IGlobalTurretUpgradeService;
class IInventoryService;
class IInventoryUpgradesService;
class ITowerDefenseRaidInfoResolver;
class TowerDefenseRaidSaveHandler;
struct TotalPowerTaskStartedMessage;

// Holds the ids of the tasks already reported. Changing SaveKey would cut the service off from
// what it stored under the old one.
struct TotalPowerTaskAnalyticsSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "TotalPowerTaskAnalyticsData";

    TotalPowerTaskAnalyticsSaveData() { Version = 1; }
    std::vector<std::string> SentTaskIds;
    REFLECT_DERIVED(TotalPowerTaskAnalyticsSaveData, RootSaveData, SentTaskIds)
};

/// Tells the publisher, once for each task that asks for power, what the player has by then.
class TotalPowerTaskAnalyticsService final : public Object {
public:
    // These are references, so all of them must outlive the service.
    struct Services : Dependencies {
        ISaveService& Saves;
        IMessagingService& Messages;
        ITotalPowerProvider& TotalPower;
        IInventoryService& Inventory;
        IInventoryUpgradesService& Upgrades;
        SquadService& Squad;
        IGlobalTurretUpgradeService& Turrets;
        ITowerDefenseRaidInfoResolver& Raids;
        TowerDefenseRaidSaveHandler& WonRaids;
    };
    explicit TotalPowerTaskAnalyticsService(Services services)
        : _services(std::move(services)), _record(_services.Saves) {}
    /// From now on it hears of tasks.
    void Initialize();

private:
    void OnTaskStarted(const TotalPowerTaskStartedMessage& task);
    std::string Describe(int targetPower) const;
    std::string NextRaid() const;
    // True gives the item types from Barrel on, false those before it.
    std::string Worn(bool isOnGun) const;
    std::string Units() const;

    // Has to stand before _record, which is built from its Saves; members are built in the order
    // of their declaration.
    Services _services;
    SavedRecord<TotalPowerTaskAnalyticsSaveData> _record;
};

}  // namespace game
