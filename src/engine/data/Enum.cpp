/*
 * Looks up names and values of a described enumeration by linear search, in the order in which the
 * entries were listed.
 */
#include "engine/data/Enum.h"

namespace engine {

std::string_view EnumDescription::NameOf(int64_t value) const {
    // If two names share a value, the first one listed is found.
    const auto found = std::ranges::find(Entries, value, &EnumEntry::Value);
    return found == Entries.end() ? std::string_view() : found->Name;
}

std::optional<int64_t> EnumDescription::ValueOf(std::string_view name) const {
    const auto found = std::ranges::find(Entries, name, &EnumEntry::Name);
    return found == Entries.end() ? std::nullopt : std::optional(found->Value);
}

std::vector<int64_t> detail::SortedValues(const EnumDescription& description) {
    std::vector<int64_t> values;
    for (const EnumEntry& entry : description.Entries) values.push_back(entry.Value);
    // Such a shared value stays in the result twice.
    std::ranges::sort(values);
    return values;
}

}  // namespace engine
