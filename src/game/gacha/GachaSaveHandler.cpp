/*
 * Keeps the counts and flags of calls in one saved record, as short lists searched by key. Reading
 * leaves the lists alone, while writing adds a missing entry. Flags and task baselines ask for a
 * write themselves; box and banner counts only go into the record and rely on a later SaveSoon,
 * such as the one in GachaResultHelper::SaveResults.
 */
#include "game/gacha/GachaSaveHandler.h"

namespace game {

namespace {

// Adds the key with 0 if it is missing. The reference must be used at once, since a later entry
// may move the vector's contents.
int& ValueOf(std::vector<StringIntEntry>& entries, const std::string& key) {
    const auto entry = std::ranges::find(entries, key, &StringIntEntry::Key);
    return entry == entries.end() ? entries.emplace_back(key, 0).Value : entry->Value;
}

std::optional<int> FindIn(const std::vector<StringIntEntry>& entries, std::string_view key) {
    const auto entry = std::ranges::find(entries, key, &StringIntEntry::Key);
    return entry == entries.end() ? std::nullopt : std::optional(entry->Value);
}

}  // namespace

void GachaSaveHandler::SaveSoon() {
    _record.Save();
    _saves.SaveSoon();
}

void GachaSaveHandler::Set(bool GachaSaveData::* flag) {
    // Flags only go from false to true, and setting one again saves nothing.
    if (!std::exchange((*_record).*flag, true)) SaveSoon();
}

int GachaSaveHandler::GetBannerApplyCount(int banner) const {
    const auto entry = std::ranges::find(_record->GachaBanners, banner, &GachaBannerEntry::Id);
    return entry == _record->GachaBanners.end() ? 0 : entry->ApplyCount;
}

void GachaSaveHandler::SetBannerApplyCount(int banner, int count) {
    const auto entry = std::ranges::find(_record->GachaBanners, banner, &GachaBannerEntry::Id);
    if (entry == _record->GachaBanners.end())
        _record->GachaBanners.push_back({banner, count});
    else
        entry->ApplyCount = count;
    _record.Save();
}

int GachaSaveHandler::GetBoxOpenCount(std::string_view boxId) const {
    return FindIn(_record->BoxOpenCount, boxId).value_or(0);
}

void GachaSaveHandler::AddOpenBox(const std::string& boxId, bool countAsSession) {
    ++ValueOf(_record->BoxOpenCount, boxId);
    ++_record->AllBoxOpenCount;
    // Ten calls made together raise BoxOpenCount by 10 but this one by 1, as only the first of
    // them is passed as a session.
    if (countAsSession) ++ValueOf(_record->BoxOpenSessionCount, boxId);
    _record.Save();
}

std::optional<int> GachaSaveHandler::TryGetShardTaskBaseline(std::string_view taskId) const {
    return FindIn(_record->ShardTaskBaseline, taskId);
}
void GachaSaveHandler::SetShardTaskBaseline(const std::string& taskId, int baseline) {
    ValueOf(_record->ShardTaskBaseline, taskId) = baseline;
    SaveSoon();
}
void GachaSaveHandler::ClearShardTaskBaseline(std::string_view taskId) {
    std::erase_if(_record->ShardTaskBaseline, [&](const StringIntEntry& entry) { return entry.Key == taskId; });
    SaveSoon();
}

}  // namespace game
