/*
 * Declares the saved record of upgrades by turret kind and the service that reads it, writes it
 * and feeds its power into the player's stats. The service is itself the source of its modifier,
 * by which it takes back its own bonus. Initialize belongs before the first read: lookups take the
 * first match, while its cleaning keeps the last of two namesakes.
 */
#pragma once

#include "game/economy/stats/Stat.h"
#include "game/save/SavedRecord.h"
#include "game/turrets/buildspots/IGlobalTurretUpgradeService.h"

namespace game {

struct GlobalTurretUpgradeEntry {
    std::string TurretId;
    GlobalTurretUpgradeInfo Info;
    REFLECT(GlobalTurretUpgradeEntry, TurretId, Info)
};

struct GlobalTurretUpgradeSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "GlobalTurretUpgradeData";

    // Initialize copies this number onto the loaded record, whatever number that one carried.
    GlobalTurretUpgradeSaveData() { Version = 3; }
    std::vector<GlobalTurretUpgradeEntry> Entries;
    REFLECT_DERIVED(GlobalTurretUpgradeSaveData, RootSaveData, Entries)
};

/// What these upgrades give the player herself: they count into her power.
class GlobalTurretUpgradeService final : public Object, public IGlobalTurretUpgradeService, public IStatModifySource {
public:
    GlobalTurretUpgradeService(ISaveService& saveService, ITimerService& timers, ICharacterStatsProvider& stats)
        : _record(saveService), _timers(timers), _stats(stats) {}
    /// From now on her power has them in it.
    void Initialize();

    GlobalTurretUpgradeInfo GetOrCreate(std::string_view turretId) override;
    void SaveState(std::string_view turretId, const GlobalTurretUpgradeInfo& info) override;
    int GetAccumulatedPower() const override;

    Ptr<ITimer> StartOrGetTimer(std::string_view turretId, TimeSpan duration) override;
    Ptr<ITimer> TryGetTimer(std::string_view turretId) const override;
    void RemoveTimer(std::string_view turretId) override;

private:
    void ApplyPower();

    SavedRecord<GlobalTurretUpgradeSaveData> _record;
    // Both are held by reference and have to outlive the service.
    ITimerService& _timers;
    ICharacterStatsProvider& _stats;
};

}  // namespace game
