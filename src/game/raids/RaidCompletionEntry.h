/*
 * Win counts are a plain list that both helpers search by id. A raid enters it only with its first
 * win, so an id that isn't found counts as 0.
 */
#pragma once

namespace game {

/// How often the player has won a raid.
struct RaidCompletionEntry {
    std::string RaidId;
    int Count = 0;
    REFLECT(RaidCompletionEntry, RaidId, Count)

    static int Find(const std::vector<RaidCompletionEntry>& raids, std::string_view raidId) {
        const auto entry = std::ranges::find(raids, raidId, &RaidCompletionEntry::RaidId);
        return entry == raids.end() ? 0 : entry->Count;
    }
    static void Increment(std::vector<RaidCompletionEntry>& raids, const std::string& raidId) {
        const auto entry = std::ranges::find(raids, raidId, &RaidCompletionEntry::RaidId);
        // A first win adds the entry with 1; a later one raises it, say from 1 to 2.
        if (entry == raids.end()) {
            raids.push_back({raidId, 1});
        } else {
            ++entry->Count;
        }
    }
};

}  // namespace game
