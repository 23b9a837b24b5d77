/*
 * Treats the saved list as a map from id to count, in which a resource that was never had differs
 * from one whose count is 0. Changes stay in the record in memory until the caller asks for Save.
 */
#include "game/economy/resources/ResourceSaveHandler.h"

#include <ranges>

namespace game {

namespace {

int ToCount(int64_t value) { return std::max(TruncateToInt(static_cast<double>(value)), 0); }

/// Of several entries for one resource the last counts. Null if there is none.
template <class Entries>
auto Find(Entries& entries, int id) -> decltype(entries.data()) {
    const auto found = std::ranges::find(entries | std::views::reverse, id, &ResourceEntry::Id);
    return found == entries.rend() ? nullptr : &*found;
}

}  // namespace

std::optional<int> ResourceSaveHandler::TryGet(int id) const {
    const ResourceEntry* entry = Find(_record->SaveResources, id);
    return entry ? std::optional(ToCount(entry->Count)) : std::nullopt;
}

int ResourceSaveHandler::Change(int id, int64_t amount) {
    ResourceEntry* entry = Find(_record->SaveResources, id);
    // A new entry starts at 0, so even a removal from an unknown id leaves an entry behind.
    if (!entry) entry = &_record->SaveResources.emplace_back(ResourceEntry{.Id = id});
    // Clamped before and after the sum: a stored 30 with -50 gives 0, a stored -5 with 10 gives
    // 10.
    return entry->Count = ToCount(ToCount(entry->Count) + amount);
}

std::vector<int> ResourceSaveHandler::AllIds() const {
    std::vector<int> ids;
    for (const ResourceEntry& entry : _record->SaveResources) {
        // A repeated id is listed once, at its first place, though Find takes its count from the
        // last entry.
        if (std::ranges::count(ids, entry.Id) == 0) ids.push_back(entry.Id);
    }
    return ids;
}

}  // namespace game
