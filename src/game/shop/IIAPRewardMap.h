#pragma once

#include "game/lootbox/rewards/IRewardData.h"
#include "game/shop/IAPProductSO.h"

namespace game {

/// A family of products: knows what each of them gives. Features bind their own; of two that know a product the first
/// counts.
class IAPRewardSource {
public:
    virtual ~IAPRewardSource() = default;
    /// Once, in the start, when remote tables are there.
    virtual void Initialize() {}
    virtual bool Handles(const IAPProductSO& product) const = 0;
    /// Of the next purchase. None for a product that lacks what it is bought for: it can't be sold.
    virtual RewardList GetRewards(const IAPProductSO& product) const = 0;
};

/// What every product gives.
class IIAPRewardMap {
public:
    virtual ~IIAPRewardMap() = default;
    /// Of the next purchase. None for a product that belongs to no family.
    virtual RewardList GetRewards(const IAPProductSO& product) const = 0;

    /// She has just got them. Whoever shows that (IPurchaseExploseVisualizationService) sets the last argument; if
    /// nobody does, the counters follow at once.
    Event<const RewardList&, const IAPProductSO&, bool&> OnRewardsExecuted;
};

}  // namespace game
