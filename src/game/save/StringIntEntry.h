/*
 * Looks up, sets and removes named counts in a plain list, by searching it from the front.
 */
#pragma once

namespace game {

/// One of several counts that a record keeps by name.
struct StringIntEntry {
    std::string Key;
    int Value = 0;
    REFLECT(StringIntEntry, Key, Value)

    static std::optional<int> Find(const std::vector<StringIntEntry>& counts, std::string_view key) {
        const auto entry = std::ranges::find(counts, key, &StringIntEntry::Key);
        // A stored 0 comes back as 0; none means that the key has no entry.
        return entry == counts.end() ? std::nullopt : std::optional(entry->Value);
    }
    // Adds no second entry for a key: with a at 1, setting a to 3 overwrites it in place, while a
    // new key goes to the end.
    static void Set(std::vector<StringIntEntry>& counts, const std::string& key, int value) {
        const auto entry = std::ranges::find(counts, key, &StringIntEntry::Key);
        if (entry == counts.end()) {
            counts.push_back({key, value});
        } else {
            entry->Value = value;
        }
    }
    static void Erase(std::vector<StringIntEntry>& counts, std::string_view key) {
        std::erase_if(counts, [key](const StringIntEntry& entry) { return entry.Key == key; });
    }
};

}  // namespace game
