/*
 * Asks the sources in order; the first that handles the product answers. An empty list means that
 * none did.
 */
#include "game/shop/purchases/IAPRewardMap.h"

namespace game {

void IAPRewardMap::Initialize() {
    for (IAPRewardSource& source : _sources) source.Initialize();
}

RewardList IAPRewardMap::GetRewards(const IAPProductSO& product) const {
    for (IAPRewardSource& source : _sources) {
        if (source.Handles(product)) return source.GetRewards(product);
    }
    return {};
}

}  // namespace game
