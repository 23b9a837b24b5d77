/*
 * Interpolates a stat by level between the two values of its rarity's range, and gives 0 for a
 * rarity without a range.
 */
#include "game/inventory/InventoryItem.h"

namespace game {

float InventoryItemStat::Calculate(int level, int maxLevel, InventoryRarity rarity) const {
    const auto range = std::ranges::find(RarityRanges, rarity, &RarityValueRange::Rarity);
    if (range == RarityRanges.end()) return 0;
    const float progress = maxLevel < 2 ? 1 : static_cast<float>(level - 1) / static_cast<float>(maxLevel - 1);
    return Lerp(range->StartValue, range->EndValue, progress);
}

}  // namespace game
