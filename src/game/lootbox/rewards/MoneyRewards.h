#pragma once

#include "game/economy/resources/IResourceCounterRegistry.h"
#include "game/lootbox/rewards/IRewardService.h"

namespace game {

class IGachaCurrencyService;
class IGemCurrencyService;
class ISoftCurrencyService;

/// Every kind of money: the reward that brings it, its counter, and who gives it. A new one is a line in the
/// constructor.
class MoneyRewards final : public Object, public IRewardExecuter {
public:
    MoneyRewards(IGemCurrencyService& gems, ISoftCurrencyService& coins, IGachaCurrencyService& gacha);

    struct Kind {
        Delegate<Ptr<ResourceData>()> Resource;
        ResourceCounterType Counter;
        Ptr<IRewardData> (*Make)(int count, std::string place);
        bool (*IsFor)(const IRewardData& reward);
        Delegate<void(const IRewardData&)> Give;
    };
    /// Null for what isn't money.
    const Kind* Find(const ResourceData& resource) const;
    const Kind* Find(const IRewardData& reward) const;

    bool IsFor(const IRewardData& reward) const override { return Find(reward) != nullptr; }
    void Execute(const IRewardData& reward) override { Find(reward)->Give(reward); }

private:
    template <class TReward, class Resource, class Give>
    void Add(ResourceCounterType counter, Resource resource, Give give);
    std::vector<Kind> _kinds;
};

}  // namespace game
