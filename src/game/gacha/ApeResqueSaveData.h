#pragma once

#include "game/save/RootSaveData.h"

namespace game {

struct IntIntEntry {
    int Key = 0;
    int Value = 0;
    REFLECT(IntIntEntry, Key, Value)
};

/// What still has to be paid of a resource.
struct ResourceLeftPair {
    int Id = 0;
    int Count = 0;
    REFLECT(ResourceLeftPair, Id, Count)
};

/// A unit that waits in its cage.
struct ApeResqueCageEntry {
    int ZoneId = 0;
    std::string UnitId;
    int CardCount = 0;  // that it gives
    std::vector<ResourceLeftPair> Resources;
    REFLECT(ApeResqueCageEntry, ZoneId, UnitId, CardCount, Resources)
};

/// What a rescue zone is doing. Stored as numbers.
enum class ApeResqueZoneState { TimerEnter, Timer, WaitForSpawn, Spawn, ReinitSpawn, WaitWorResque };

struct ApeResqueSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "ApeResqueData";
    std::vector<IntIntEntry> ApeResqueZoneStateIds;  // by zone: its state
    std::vector<ApeResqueCageEntry> SpawnedUnitInfo;
    std::vector<IntIntEntry> ClaimedCountInfo;  // by zone: how many were freed there
    REFLECT_DERIVED(ApeResqueSaveData, RootSaveData, ApeResqueZoneStateIds, SpawnedUnitInfo, ClaimedCountInfo)
};

}  // namespace game
