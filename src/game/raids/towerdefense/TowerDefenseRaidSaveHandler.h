#pragma once

#include "game/raids/RaidCompletionEntry.h"
#include "game/save/SavedRecord.h"
#include "game/turrets/buildspots/TurretBuildSpotInfo.h"

namespace game {

struct ResourceTrackingEntry {
    int ResourceId = 0;
    int Amount = 0;
    REFLECT(ResourceTrackingEntry, ResourceId, Amount)
};
struct RaidLootableEntry {
    uint32_t LootableId = 0;
    int Health = 0;
    REFLECT(RaidLootableEntry, LootableId, Health)
};

/// Who lay there last.
enum class RaidFall { None, Hero, Ship };
REFLECT_ENUM(RaidFall, None, Hero, Ship);

struct TowerDefenseRaidSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "TowerDefenseRaidData";
    static constexpr int CurrentVersion = 5;

    std::vector<RaidCompletionEntry> CompletedRaids;

    // The visit that runs. All of this ends with it.
    std::string ActiveRaidId;  // empty: none
    int CurrentWaveIndex = 0;  // waves cleared, in all zones
    int StartedWaveCount = 0;  // one more while a wave runs
    std::vector<std::string> CompletedTaskIds;
    std::vector<int> KilledFirstEnemySpawnIndices;
    bool IsEnemyOutpostIntroShown = false;
    std::vector<TurretBuildSpotEntry> TurretBuildSpots;
    std::vector<ResourceTrackingEntry> CollectedRaidResources;
    std::vector<RaidLootableEntry> RaidLootables;  // only those that were hit
    std::vector<std::string> CollectedRaidLootboxItemIds;
    std::vector<std::string> OpenedChests;  // keys of their places
    RaidFall Fall = RaidFall::None;         // until they are up again
    int RevivalCount = 0;                   // each one costs more

    REFLECT_DERIVED(TowerDefenseRaidSaveData, RootSaveData, CompletedRaids, ActiveRaidId, CurrentWaveIndex,
                    StartedWaveCount, CompletedTaskIds, KilledFirstEnemySpawnIndices, IsEnemyOutpostIntroShown,
                    TurretBuildSpots, CollectedRaidResources, RaidLootables, CollectedRaidLootboxItemIds, OpenedChests,
                    Fall, RevivalCount)
};

/// What the player did in defense raids: how often she won each of them, and the visit in which she is, which goes on
/// after a restart. Nothing is stored before Save.
class TowerDefenseRaidSaveHandler final : public Object {
public:
    explicit TowerDefenseRaidSaveHandler(ISaveService& saveService) : _saveService(saveService), _record(saveService) {}

    /// To be read and changed by those who run the raid.
    TowerDefenseRaidSaveData& Data() { return *_record; }
    void Save();
    /// Begins to write it at the end of the frame.
    void InstantlySave();

    bool HasActiveSession() const { return !_record->ActiveRaidId.empty(); }
    bool IsActiveSessionFor(std::string_view raidId) const {
        return HasActiveSession() && _record->ActiveRaidId == raidId;
    }
    void StartSession(const std::string& raidId);
    void ClearSession();

    int GetCompletedCount(std::string_view raidId) const;
    int GetTotalCompletedCount() const;
    /// The first two are lessons: falling is free, and nobody leaves them early.
    bool IsTutorRaid() const { return GetTotalCompletedCount() < 2; }
    void IncrementCompleted(const std::string& raidId);

    // Of this visit. Those that mark something say whether it is new.

    bool TryMarkWaveStarted(int waveNumber);
    bool IsTaskCompleted(std::string_view taskId) const;
    bool TryMarkTaskCompleted(const std::string& taskId);
    bool IsFirstSpawnEnemyKilled(int spawnIndex) const;
    bool TryMarkFirstSpawnEnemyKilled(int spawnIndex);

    /// As a thing to break was left; none if it wasn't touched.
    std::optional<int> TryGetRaidLootable(uint32_t id) const;
    void SaveRaidLootable(uint32_t id, int health);

private:
    ISaveService& _saveService;
    SavedRecord<TowerDefenseRaidSaveData> _record;
};

}  // namespace game
