#pragma once

#include "game/economy/stats/Stat.h"

namespace game {

struct StatData {
    StatID Id = StatID::None;
    float BaseValue = 0;
    float MinLimit = std::numeric_limits<float>::lowest();
    float MaxLimit = std::numeric_limits<float>::max();
    REFLECT(StatData, Id, BaseValue, MinLimit, MaxLimit)
};

/// What somebody's stats begin with.
class StatsDataScriptable final : public Asset {
public:
    std::vector<StatData> Data;
    REFLECT(StatsDataScriptable, Data)
};

/// All stats of one owner.
class StatsRegistry final : public Object {
public:
    /// Of several entries for one stat the last counts.
    explicit StatsRegistry(std::span<const StatData> data);

    /// None for a stat that the owner doesn't have.
    Ref<Stat> GetStat(StatID id) const;
    const std::vector<Ptr<Stat>>& GetAllStats() const { return _stats; }
    void RemoveModifiers(const Ref<IStatModifySource>& source);

private:
    std::vector<Ptr<Stat>> _stats;
};

}  // namespace game
