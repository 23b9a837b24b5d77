/*
 * Declares the service that finds an executer for a reward; the set of executers is fixed at
 * construction.
 */
#pragma once

#include "game/lootbox/rewards/IRewardService.h"

namespace game {

class RewardService final : public Object, public IRewardService {
public:
    explicit RewardService(All<IRewardExecuter> executers) : _executers(std::move(executers)) {}
    bool TryExecute(const IRewardData& reward) override;

private:
    All<IRewardExecuter> _executers;
};

}  // namespace game
