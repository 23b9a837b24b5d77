/*
 * Keeps the feature's unlock, the roll counters and the task progress in one saved record. Each
 * method that changes something saves the record right after.
 */
#include "game/lootbox/LootboxSaveHandler.h"

namespace game {

void LootboxSaveHandler::UnlockFeature() {
    _record->IsFeatureUnlocked = true;
    _record.Save();
}

int LootboxSaveHandler::GetRollCount(std::string_view predicateID) const {
    const auto& counters = _record->GuaranteeCounters;
    const auto counter = std::ranges::find(counters, predicateID, &LootboxGuaranteeEntry::PredicateID);
    // A promise that was never counted reads as 0, so callers need no entry beforehand.
    return counter == counters.end() ? 0 : counter->RollCount;
}
void LootboxSaveHandler::SetRollCount(const std::string& predicateID, int count) {
    auto& counters = _record->GuaranteeCounters;
    const auto counter = std::ranges::find(counters, predicateID, &LootboxGuaranteeEntry::PredicateID);
    // Updating in place keeps one entry per id; GetRollCount would only ever see the first of two.
    if (counter == counters.end()) {
        counters.push_back({predicateID, count});
    } else {
        counter->RollCount = count;
    }
    _record.Save();
}

std::optional<int> LootboxSaveHandler::TryGetOpenTaskProgress(std::string_view taskId) const {
    // The result is optional, whereas GetRollCount turns a missing entry into 0.
    return StringIntEntry::Find(_record->OpenTaskProgress, taskId);
}
void LootboxSaveHandler::SaveOpenTaskProgress(const std::string& taskId, int count) {
    StringIntEntry::Set(_record->OpenTaskProgress, taskId, count);
    _record.Save();
}
void LootboxSaveHandler::ClearOpenTaskProgress(std::string_view taskId) {
    StringIntEntry::Erase(_record->OpenTaskProgress, taskId);
    _record.Save();
}

}  // namespace game
