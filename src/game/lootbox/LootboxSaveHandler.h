#pragma once

#include "game/save/SavedRecord.h"
#include "game/save/StringIntEntry.h"

namespace game {

struct LootboxGuaranteeEntry {
    std::string PredicateID;
    int RollCount = 0;
    REFLECT(LootboxGuaranteeEntry, PredicateID, RollCount)
};
struct LootboxGuaranteesSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "LootboxGuaranteesSaveData";

    LootboxGuaranteesSaveData() { Version = 4; }
    bool IsFeatureUnlocked = false;
    std::vector<LootboxGuaranteeEntry> GuaranteeCounters;
    std::vector<StringIntEntry> OpenTaskProgress;
    REFLECT_DERIVED(LootboxGuaranteesSaveData, RootSaveData, IsFeatureUnlocked, GuaranteeCounters, OpenTaskProgress)
};

/// Remembers what the player did with chests.
class LootboxSaveHandler final : public Object {
public:
    explicit LootboxSaveHandler(ISaveService& saveService) : _record(saveService) {}

    bool IsFeatureUnlocked() const { return _record->IsFeatureUnlocked; }
    void UnlockFeature();

    // Chests of the shop since the last one that kept a promise.
    int GetRollCount(std::string_view predicateID) const;
    void SetRollCount(const std::string& predicateID, int count);

    // How many chests a task has seen.
    std::optional<int> TryGetOpenTaskProgress(std::string_view taskId) const;
    void SaveOpenTaskProgress(const std::string& taskId, int count);
    void ClearOpenTaskProgress(std::string_view taskId);

private:
    SavedRecord<LootboxGuaranteesSaveData> _record;
};

}  // namespace game
