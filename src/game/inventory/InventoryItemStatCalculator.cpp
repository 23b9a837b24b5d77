/*
 * Scales a stat by its rarity's multiplier, then raises it along a power curve over the level.
 */
#include "game/inventory/InventoryItemStatCalculator.h"

namespace game {

REGISTER_TYPE(InventoryItemStatCalculator);

float InventoryItemStatCalculator::Calculate(int level, float statValue, StatModifierType modifierType,
                                             InventoryRarity achievedRarity) const {
    const auto found = std::ranges::find(RarityStatMultipliers, achievedRarity, &RarityStatMultiplier::Rarity);
    if (found == RarityStatMultipliers.end()) {
        Log::Error("InventoryItemStatCalculator has no multiplier for rarity: " + achievedRarity.ToString());
        return 0;
    }
    const bool isShare =
        modifierType == StatModifierType::Multiplier || modifierType == StatModifierType::GlobalMultiplier;
    const float first = found->StatMultiplier * statValue * (isShare ? 100 : 1);
    // Level 1 and below count as no steps, so a fractional power never meets a negative base.
    const auto steps = static_cast<float>(std::max(0, level - 1));
    // With the default factors, level 17 has 16 steps: 16 ^ 0.75 = 8, and 0.5 * 8 + 1 makes it
    // five times the first value.
    return first * (GrowthFactor * std::pow(steps, CurveFactor) + 1);
}

}  // namespace game
