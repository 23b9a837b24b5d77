#pragma once

#include "game/gacha/ApeRescueCageInfo.h"
#include "game/save/SavedRecord.h"

namespace game {

struct IntIntEntry {
    int Key = 0;
    int Value = 0;
    REFLECT(IntIntEntry, Key, Value)
};

struct ApeRescueSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "ApeResqueData";
    std::vector<ApeRescueCageInfo> SpawnedUnitInfo;  // who waits now
    std::vector<IntIntEntry> ClaimedCountInfo;       // by place: how many were freed there
    REFLECT_DERIVED(ApeRescueSaveData, RootSaveData, SpawnedUnitInfo, ClaimedCountInfo)
};

/// Remembers who waits at which place, and how many were freed there.
class ApeRescueZoneSaveHandler final : public Object {
public:
    explicit ApeRescueZoneSaveHandler(ISaveService& saves) : _record(saves) {}

    std::optional<ApeRescueCageInfo> TryGetCage(int zoneId) const;
    void SaveCage(const ApeRescueCageInfo& cage);
    int GetClaimedCount(int zoneId) const;
    /// Its cage is empty now.
    void AddClaimed(int zoneId);

private:
    SavedRecord<ApeRescueSaveData> _record;
};

}  // namespace game
