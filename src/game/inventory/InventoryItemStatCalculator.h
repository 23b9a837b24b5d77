#pragma once

#include "game/economy/stats/Stat.h"
#include "game/inventory/InventoryTypes.h"

namespace game {

/// How a stat would grow along a curve instead of a line. For designers who try out numbers: the game itself asks
/// InventoryCatalogue.
class InventoryItemStatCalculator final : public Asset {
public:
    struct RarityStatMultiplier {
        InventoryRarity Rarity;
        float StatMultiplier = 1;
        REFLECT(RarityStatMultiplier, Rarity, StatMultiplier)
    };
    float GrowthFactor = 0.5f;
    float CurveFactor = 0.75f;
    std::vector<RarityStatMultiplier> RarityStatMultipliers;

    /// Multipliers come out in percent. 0, and a line in the log, for a rarity that isn't in the list.
    float Calculate(int level, float statValue, StatModifierType modifierType, InventoryRarity achievedRarity) const;

    REFLECT(InventoryItemStatCalculator, GrowthFactor, CurveFactor, RarityStatMultipliers)
};

}  // namespace game
