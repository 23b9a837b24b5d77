/*
 * Defines what is saved about beaten enemies, and the interface through which spawners read and
 * add to it. A spawner's id moves from the unfinished entries to the completed ids, so the record
 * holds it in at most one of the two lists. Other code can depend on the interface alone, without
 * knowing how the record is stored.
 */
#pragma once

#include "game/save/SavedRecord.h"

namespace game {

struct SpawnerKillEntry {
    std::string Id;
    // Positions in the spawner's list of requests, in order of death and without repeats.
    // Reordering that list would make old saves point to other enemies.
    std::vector<int> KilledRequestIndexes;
    REFLECT(SpawnerKillEntry, Id, KilledRequestIndexes)
};

struct SpawnerKillProgressData : RootSaveData {
    // Saved records are found by this text, so changing it would cut off existing progress.
    static constexpr std::string_view SaveKey = "SpawnerKillProgress";
    SpawnerKillProgressData() { Version = 1; }
    std::vector<std::string> CompletedSpawnerIds;
    std::vector<SpawnerKillEntry> InProgressEntries;
    REFLECT_DERIVED(SpawnerKillProgressData, RootSaveData, CompletedSpawnerIds, InProgressEntries)
};

/// Which enemies of which groups stay beaten.
class ISpawnerKillProgressSaveHandler {
public:
    virtual ~ISpawnerKillProgressSaveHandler() = default;
    /// All of them.
    virtual bool IsCompleted(const std::string& spawnerId) const = 0;
    // Empty for a completed spawner too, as its entry is dropped with the last kill.
    virtual std::vector<int> GetKilledIndexes(const std::string& spawnerId) const = 0;
    /// One of so many.
    virtual void RecordKill(const std::string& spawnerId, int requestIndex, int totalRequests) = 0;
};

class SpawnerKillProgressSaveHandler final : public Object, public ISpawnerKillProgressSaveHandler {
public:
    explicit SpawnerKillProgressSaveHandler(ISaveService& saves) : _saves(saves), _record(saves) {}

    bool IsCompleted(const std::string& spawnerId) const override;
    std::vector<int> GetKilledIndexes(const std::string& spawnerId) const override;
    void RecordKill(const std::string& spawnerId, int requestIndex, int totalRequests) override;

private:
    // Only a reference, so the save service must outlive this handler.
    ISaveService& _saves;
    SavedRecord<SpawnerKillProgressData> _record;
};

}  // namespace game
