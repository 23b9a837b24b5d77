#pragma once

#include "game/lootbox/rewards/IRewardData.h"

namespace game {

/// A component that writes into a banner how much of one kind its product gives.
class IRewardCounterSetup {
public:
    virtual ~IRewardCounterSetup() = default;
    /// The first reward of its kind counts. Without one everything stays as it is.
    virtual void Apply(const RewardList& rewards) = 0;
};

}  // namespace game
