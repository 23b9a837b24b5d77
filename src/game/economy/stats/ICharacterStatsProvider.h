#pragma once

#include "game/economy/stats/Stat.h"

namespace game {

/// The hero's stats, for all who read or change them without knowing the hero.
class ICharacterStatsProvider {
public:
    virtual ~ICharacterStatsProvider() = default;
    /// None for a stat that the hero doesn't have.
    virtual Ref<Stat> GetStat(StatID id) = 0;
    virtual const std::vector<Ptr<Stat>>& GetAllStats() = 0;
    virtual void RemoveModifiers(const Ref<IStatModifySource>& statModifySource) = 0;
};

}  // namespace game
