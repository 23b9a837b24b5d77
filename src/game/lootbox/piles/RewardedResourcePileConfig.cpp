/*
 * Registers the config asset of the piles and works out how much a pile holds.
 */
#include "game/lootbox/piles/RewardedResourcePileConfig.h"

#include "game/lootbox/piles/RewardedResourcePileView.h"

namespace game {

DEFINE_REFLECTION(RewardedResourcePileConfig, NoBase, PilePrefab, CollectVfxPrefab)
REGISTER_TYPE(RewardedResourcePileConfig);

int RewardedResourcePileRemoteData::CalculatePileAmount(int baseAmount) const {
    const int step = std::max(AmountStep, 1);
    // Base 12, multiplier 1.5 and step 5: 18 / 5 = 3.6 rounds to 4 steps, so 20.
    const double steps =
        std::max(1, RoundToInt(AmountMultiplier * static_cast<float>(baseAmount) / static_cast<float>(step)));
    return TruncateToInt(step * steps);
}

}  // namespace game
