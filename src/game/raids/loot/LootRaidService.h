/*
 * Declares the saved data of loot raids and the service through which it is read and changed.
 * Reads come straight from the record, while the writing methods end in the private SaveSoon, so
 * callers needn't save by themselves.
 */
#pragma once

#include "game/raids/RaidCompletionEntry.h"
#include "game/raids/loot/ILootRaidService.h"
#include "game/save/SavedRecord.h"
#include "game/save/StringIntEntry.h"

namespace game {

struct LootRaidSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "LootRaidData";
    std::vector<RaidCompletionEntry> CompletedRaids;
    // Not worked out from CompletedRaids: it rises with each completion but can also be set
    // directly, so it may differ from the sum of the entries.
    int CompletedRaidCount = 0;
    std::vector<StringIntEntry> AutoClaimTaskProgress;  // by the task's id
    REFLECT_DERIVED(LootRaidSaveData, RootSaveData, CompletedRaids, CompletedRaidCount, AutoClaimTaskProgress)
};

class LootRaidService final : public Object, public ILootRaidService {
public:
    explicit LootRaidService(ISaveService& saveService) : _saveService(saveService), _record(saveService) {}

    int CompletedRaidCount() const override { return _record->CompletedRaidCount; }
    int CompletedCountById(std::string_view raidId) const override;
    void MarkRaidCompleted(const std::string& raidId) override;
    void SetCompletedRaidCount(int value) override;

    std::optional<int> TryGetAutoClaimTaskProgress(std::string_view taskId) const override;
    void SaveAutoClaimTaskProgress(const std::string& taskId, int count) override;
    void ClearAutoClaimTaskProgress(std::string_view taskId) override;

private:
    void SaveSoon();

    // Held by reference, so the save service has to outlive this object.
    ISaveService& _saveService;
    SavedRecord<LootRaidSaveData> _record;
};

}  // namespace game
