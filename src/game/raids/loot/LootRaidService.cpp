/*
 * Counts completed loot raids and keeps the progress of auto-claim tasks. Each change is made in
 * the record and then goes through SaveSoon, which saves the record before it calls on the save
 * service.
 */
#include "game/raids/loot/LootRaidService.h"

namespace game {

int LootRaidService::CompletedCountById(std::string_view raidId) const {
    return RaidCompletionEntry::Find(_record->CompletedRaids, raidId);
}
// The raid's own entry and the total change together and share one save.
void LootRaidService::MarkRaidCompleted(const std::string& raidId) {
    RaidCompletionEntry::Increment(_record->CompletedRaids, raidId);
    ++_record->CompletedRaidCount;
    SaveSoon();
}
// Touches the total alone: CompletedCountById gives the same as before.
void LootRaidService::SetCompletedRaidCount(int value) {
    _record->CompletedRaidCount = value;
    SaveSoon();
}

std::optional<int> LootRaidService::TryGetAutoClaimTaskProgress(std::string_view taskId) const {
    return StringIntEntry::Find(_record->AutoClaimTaskProgress, taskId);
}
void LootRaidService::SaveAutoClaimTaskProgress(const std::string& taskId, int count) {
    StringIntEntry::Set(_record->AutoClaimTaskProgress, taskId, count);
    SaveSoon();
}
void LootRaidService::ClearAutoClaimTaskProgress(std::string_view taskId) {
    StringIntEntry::Erase(_record->AutoClaimTaskProgress, taskId);
    SaveSoon();
}

void LootRaidService::SaveSoon() {
    _record.Save();
    _saveService.SaveSoon();
}

}  // namespace game
