/*
 * Joins the reward sources behind one lookup. Initialize prepares them and has to come before
 * GetRewards.
 */
#pragma once

#include "game/shop/IIAPRewardMap.h"

namespace game {

class IAPRewardMap final : public Object, public IIAPRewardMap {
public:
    explicit IAPRewardMap(All<IAPRewardSource> sources) : _sources(std::move(sources)) {}
    void Initialize();
    RewardList GetRewards(const IAPProductSO& product) const override;

private:
    All<IAPRewardSource> _sources;
};

}  // namespace game
