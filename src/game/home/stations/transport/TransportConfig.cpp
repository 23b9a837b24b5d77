/*
 * Turns level and step data into the transport's stats. Resolve builds them afresh from the base
 * values and replays the modifiers of the reached levels and taken steps. Step counts run on
 * through the levels in StepCountBefore and Resolve alike, so one number per category describes
 * the whole progress.
 */
#include "game/home/stations/transport/TransportConfig.h"

namespace game {

DEFINE_REFLECTION(TransportConfig, NoBase, _baseStats, _levels, _extraTrunkSlotGemCosts)
REGISTER_TYPE(TransportConfig);

const std::vector<TransportStepConfig>& TransportLevelConfig::Steps(TransportUpgradeCategory category) const {
    switch (category) {
        case TransportUpgradeCategory::FuelCapacity:
            return FuelCapacityUpgrades;
        case TransportUpgradeCategory::Engine:
            return EngineUpgrades;
        case TransportUpgradeCategory::Trunk:
            return TrunkUpgrades;
    }
    // Static, because a reference to it is returned.
    static const std::vector<TransportStepConfig> none;
    return none;
}

const TransportLevelConfig& TransportConfig::GetLevelConfig(int level) const {
    if (_levels.empty()) {
        Log::Error("[TransportConfig] Levels array is empty.");
        static const TransportLevelConfig none;
        return none;
    }
    return _levels[std::clamp(level, 1, LevelCount()) - 1];
}

int TransportConfig::StepCountBefore(TransportUpgradeCategory category, int level) const {
    int count = 0;
    // A level past the end counts all there are: with levels of 3 and 2 steps, level 2 gives 3,
    // and level 3 or more gives 5.
    for (int each = 1; each < level && each <= LevelCount(); ++each) {
        count += static_cast<int>(_levels[each - 1].Steps(category).size());
    }
    return count;
}

TransportStats TransportConfig::Resolve(int level, const StepCounts& steps) const {
    StatsRegistry stats(_baseStats);
    const auto apply = [&stats](const std::vector<StatModifierData>& modifiers) {
        for (const StatModifierData& each : modifiers) {
            if (const Ref<Stat> stat = stats.GetStat(each.StatId)) stat->AddModifier(each.ModifierType, each.Value, {});
        }
    };
    StepCounts left = steps;
    for (int each = 1; each <= std::min(level, LevelCount()); ++each) {
        const TransportLevelConfig& config = _levels[each - 1];
        apply(config.LevelModifiers);
        for (const TransportUpgradeCategory category : Categories) {
            int& taken = left[static_cast<size_t>(category)];
            for (const TransportStepConfig& step : config.Steps(category)) {
                if (taken > 0) apply(step.Modifiers);
                // Runs on across the levels and may fall below zero. With 4 taken and levels of 3
                // and 2 steps, level 1 applies its 3 and level 2 its first.
                --taken;
            }
        }
    }
    const auto read = [&stats](StatID id, int least) {
        const Ref<Stat> stat = stats.GetStat(id);
        // A missing stat reads as 0 and is then raised to the least value. The refuel interval
        // must not be 0, since GetRefuelSpeedPercent divides by it.
        return std::max(least, stat ? stat->TotalIntValue() : 0);
    };
    return {.MaxFuel = read(StatID::TransportFuelCapacity, 1),
            .RefuelIntervalSeconds = read(StatID::TransportRefuelSpeed, 1),
            .TrunkBaseSlots = read(StatID::TransportTrunkSlots, 1),
            .TrunkStackCapacity = read(StatID::TransportTrunkStackCapacity, 1),
            .Hp = read(StatID::TransportHp, 0)};
}

int TransportConfig::GetExtraTrunkSlotGemCost(int extraSlotIndex) const {
    if (_extraTrunkSlotGemCosts.empty()) return 0;
    // An index beyond the list gets the last price.
    return _extraTrunkSlotGemCosts[std::clamp(extraSlotIndex, 0, MaxExtraTrunkSlots() - 1)];
}

}  // namespace game
