#pragma once

#include "game/gacha/ApeResqueCageInfo.h"
#include "game/save/SavedRecord.h"

namespace game {

struct IntIntEntry {
    int Key = 0;
    int Value = 0;
    REFLECT(IntIntEntry, Key, Value)
};

struct ApeResqueSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "ApeResqueData";
    std::vector<ApeResqueCageInfo> SpawnedUnitInfo;  // who waits now
    std::vector<IntIntEntry> ClaimedCountInfo;       // by place: how many were freed there
    REFLECT_DERIVED(ApeResqueSaveData, RootSaveData, SpawnedUnitInfo, ClaimedCountInfo)
};

/// Remembers who waits at which place, and how many were freed there.
class ApeResqueZoneSaveHandler final : public Object {
public:
    explicit ApeResqueZoneSaveHandler(ISaveService& saves) : _record(saves) {}

    std::optional<ApeResqueCageInfo> TryGetCage(int zoneId) const;
    void SaveCage(const ApeResqueCageInfo& cage);
    int GetClaimedCount(int zoneId) const;
    /// Its cage is empty now.
    void AddClaimed(int zoneId);

private:
    SavedRecord<ApeResqueSaveData> _record;
};

}  // namespace game
