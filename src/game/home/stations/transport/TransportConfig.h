#pragma once

#include "game/economy/resources/ResourceData.h"
#include "game/economy/stats/StatsRegistry.h"
#include "game/home/stations/TransportStats.h"

namespace game {

struct TransportStepConfig {
    Ptr<ResourceData> UpgradeResource;
    int UpgradeCost = 0;
    std::vector<StatModifierData> Modifiers;
    REFLECT(TransportStepConfig, UpgradeResource, UpgradeCost, Modifiers)
};

struct TransportLevelConfig {
    ResourceCapacity BreakthroughCost;             // to the next level
    std::vector<StatModifierData> LevelModifiers;  // from this level on
    // Bought in this order.
    std::vector<TransportStepConfig> FuelCapacityUpgrades;
    std::vector<TransportStepConfig> EngineUpgrades;
    std::vector<TransportStepConfig> TrunkUpgrades;

    const std::vector<TransportStepConfig>& Steps(TransportUpgradeCategory category) const;
    REFLECT(TransportLevelConfig, BreakthroughCost, LevelModifiers, FuelCapacityUpgrades, EngineUpgrades, TrunkUpgrades)
};

/// What the transport begins with, and how it grows. Its steps are counted over all levels together.
class TransportConfig final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "Configs/TransportConfig";
    static constexpr std::array Categories{TransportUpgradeCategory::FuelCapacity, TransportUpgradeCategory::Engine,
                                           TransportUpgradeCategory::Trunk};
    /// Taken steps by category.
    using StepCounts = std::array<int, Categories.size()>;

    int LevelCount() const { return static_cast<int>(_levels.size()); }
    /// The first level is 1. The last one's for those beyond it, an empty one when there are none.
    const TransportLevelConfig& GetLevelConfig(int level) const;
    int StepCountBefore(TransportUpgradeCategory category, int level) const;

    /// Of all that was reached.
    TransportStats Resolve(int level, const StepCounts& steps) const;

    int MaxExtraTrunkSlots() const { return static_cast<int>(_extraTrunkSlotGemCosts.size()); }
    int GetExtraTrunkSlotGemCost(int extraSlotIndex) const;

private:
    std::vector<StatData> _baseStats;
    std::vector<TransportLevelConfig> _levels;
    std::vector<int> _extraTrunkSlotGemCosts;
    DECLARE_REFLECTION(TransportConfig)
};

}  // namespace game
