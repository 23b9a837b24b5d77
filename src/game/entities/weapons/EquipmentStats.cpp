/*
 * Decides whether a stat counts with what is worn now, asking the universal lists first and the
 * conditional ones only after them.
 */
#include "game/entities/weapons/EquipmentStats.h"

#include <ranges>

namespace game {

REGISTER_TYPE(EquipmentStatsConfig);

bool EquipmentConditionalStatsResolver::ShouldResolve(StatID statId) const {
    const auto names = [statId](const auto& entry) { return std::ranges::count(entry.StatIds, statId) > 0; };
    if (std::ranges::any_of(_config.Config().UniversalStats, names)) return true;
    // Of two entries for one stat the later counts.
    auto later = _config.Config().ConditionalStats | std::views::reverse;
    // Only the entry found here is asked: if the later one needs an item that isn't worn, an
    // earlier one whose item is worn doesn't help.
    const auto entry = std::ranges::find_if(later, names);
    return entry != later.end() && _equippedItems.HasEquipped(entry->RequiredItemType);
}

}  // namespace game
