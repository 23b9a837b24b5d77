/*
 * Turns a list of stat entries into Stat objects and finds them by a linear search over their ids.
 */
#include "game/economy/stats/StatsRegistry.h"

namespace game {

REGISTER_TYPE(StatsDataScriptable);

StatsRegistry::StatsRegistry(std::span<const StatData> data) {
    for (const StatData& entry : data) {
        auto stat = New<Stat>(entry.Id, entry.BaseValue, entry.MinLimit, entry.MaxLimit);
        const auto earlier = std::ranges::find(_stats, entry.Id, &Stat::Id);
        // A later entry takes the place of the earlier one, so each id occurs once and the order
        // stays: Health 100, AttackDamage 5, Health 150 gives Health 150, then AttackDamage 5.
        earlier == _stats.end() ? _stats.push_back(std::move(stat)) : void(*earlier = std::move(stat));
    }
}

Ref<Stat> StatsRegistry::GetStat(StatID id) const {
    const auto found = std::ranges::find(_stats, id, &Stat::Id);
    return found == _stats.end() ? Ref<Stat>() : Ref<Stat>(*found);
}

void StatsRegistry::RemoveModifiers(const Ref<IStatModifySource>& source) {
    for (const Ptr<Stat>& stat : _stats) stat->RemoveModifiers(source);
}

}  // namespace game
