#include "game/inventory/InventoryItem.h"

#include "engine/math/Numbers.h"

#include <algorithm>

namespace game {

float InventoryItemStat::Calculate(int level, int maxLevel, InventoryRarity rarity) const {
    const auto range = std::ranges::find(RarityRanges, rarity, &RarityValueRange::Rarity);
    if (range == RarityRanges.end()) return 0;
    const float progress = maxLevel < 2 ? 1 : static_cast<float>(level - 1) / static_cast<float>(maxLevel - 1);
    return Lerp(range->StartValue, range->EndValue, progress);
}

}  // namespace game
