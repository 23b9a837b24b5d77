/*
 * Keeps a table that ties each kind of money to its resource, its counter, a maker of rewards and
 * the call that pays it out. The constructor fills the table through Add, and both Find methods
 * search it, one by resource and one by reward. Nothing is added later, so the pointers they
 * return stay valid as long as this object lives.
 */
#include "game/lootbox/rewards/MoneyRewards.h"

#include "game/economy/currency/IGachaCurrencyService.h"
#include "game/economy/currency/IGemCurrencyService.h"
#include "game/economy/currency/ISoftCurrencyService.h"
#include "game/lootbox/rewards/RewardData.h"

namespace game {

template <class TReward, class Resource, class Give>
void MoneyRewards::Add(ResourceCounterType counter, Resource resource, Give give) {
    // Captures nothing, as Make is a plain function pointer; the same goes for isFor. Only rewards
    // derived from MoneyRewardData take the place, for the others it is dropped.
    const auto make = [](int count, std::string place) -> Ptr<IRewardData> {
        if constexpr (std::is_base_of_v<MoneyRewardData, TReward>) return New<TReward>(count, std::move(place));
        return New<TReward>(count);
    };
    const auto isFor = [](const IRewardData& reward) { return dynamic_cast<const TReward*>(&reward) != nullptr; };
    // The cast to a reference throws on a reward of another class, so check IsFor first.
    const auto giveIt = [give](const IRewardData& reward) { give(dynamic_cast<const TReward&>(reward)); };
    _kinds.push_back({Bind(this, resource), counter, make, isFor, Bind(this, giveIt)});
}

// The lambdas refer to the services themselves, which therefore have to outlive this object.
MoneyRewards::MoneyRewards(IGemCurrencyService& gems, ISoftCurrencyService& coins, IGachaCurrencyService& gacha) {
    using enum ResourceCounterType;
    Add<GemRewardData>(
        Gems, [&] { return gems.GemsData(); },
        [&](const GemRewardData& reward) { gems.AddGemsSilent(reward.GetCount(), reward.Place()); });
    Add<SoftCurrencyRewardData>(
        Soft, [&] { return coins.CoinsData(); },
        [&](const SoftCurrencyRewardData& reward) { coins.AddCoinsSilent(reward.GetCount(), reward.Place()); });
    Add<BasicDrawTokenRewardData>(
        BasicDrawToken, [&] { return gacha.BasicDrawTokensData(); },
        [&](const CountedRewardData& reward) { gacha.AddBasicDrawTokensSilent(reward.GetCount()); });
    Add<AdvancedDrawTokenRewardData>(
        AdvancedDrawToken, [&] { return gacha.AdvancedDrawTokensData(); },
        [&](const CountedRewardData& reward) { gacha.AddAdvancedDrawTokensSilent(reward.GetCount()); });
    Add<PremiumDrawTokenRewardData>(
        PremiumDrawToken, [&] { return gacha.PremiumDrawTokensData(); },
        [&](const CountedRewardData& reward) { gacha.AddPremiumDrawTokensSilent(reward.GetCount()); });
    Add<GachaCoinRewardData>(
        GachaCoins, [&] { return gacha.GachaCoinsData(); },
        [&](const CountedRewardData& reward) { gacha.AddGachaCoinsSilent(reward.GetCount()); });
}

const MoneyRewards::Kind* MoneyRewards::Find(const ResourceData& resource) const {
    const auto found = std::ranges::find_if(_kinds, [&](const Kind& kind) {
        // Asked anew at each search, not stored. A kind whose resource is null is passed over, and
        // the match is by ID, not by pointer.
        const Ptr<ResourceData> money = kind.Resource();
        return money && money->ID == resource.ID;
    });
    return found == _kinds.end() ? nullptr : &*found;
}
// Goes by the class of the reward, derived ones included; the first match in the order of the
// constructor wins. Execute uses the result without a null check, so it needs a reward for which
// IsFor is true.
const MoneyRewards::Kind* MoneyRewards::Find(const IRewardData& reward) const {
    const auto found = std::ranges::find_if(_kinds, [&](const Kind& kind) { return kind.IsFor(reward); });
    return found == _kinds.end() ? nullptr : &*found;
}

}  // namespace game
