#include "game/lootbox/rewards/ResourceRewardResolver.h"

#include "game/economy/currency/IGachaCurrencyService.h"
#include "game/economy/currency/IGemCurrencyService.h"
#include "game/economy/currency/ISoftCurrencyService.h"
#include "game/economy/resources/IResourceDataRepository.h"
#include "game/lootbox/rewards/RewardData.h"

namespace game {

Ptr<IRewardData> ResourceRewardResolver::Resolve(const ResourceData& resource, int count, std::string place) const {
    const auto is = [&](const Ptr<ResourceData>& money) { return money && money->ID == resource.ID; };
    const auto& [gems, coins, gacha, catalogue] = _services;
    if (is(gems.GemsData())) return New<GemRewardData>(count, std::move(place));
    if (is(coins.CoinsData())) return New<SoftCurrencyRewardData>(count, std::move(place));
    if (is(gacha.BasicDrawTokensData())) return New<BasicDrawTokenRewardData>(count);
    if (is(gacha.AdvancedDrawTokensData())) return New<AdvancedDrawTokenRewardData>(count);
    if (is(gacha.PremiumDrawTokensData())) return New<PremiumDrawTokenRewardData>(count);
    if (is(gacha.GachaCoinsData())) return New<GachaCoinRewardData>(count);
    return New<ResourceRewardData>(resource, count);
}

ResourceRewardResolver::Counted ResourceRewardResolver::CountedAs(const IRewardData& reward) const {
    const auto* counted = dynamic_cast<const CountedRewardData*>(&reward);
    if (!counted) return {};
    using enum ResourceCounterType;
    const int count = counted->GetCount();
    const auto& [gems, coins, gacha, catalogue] = _services;
    if (dynamic_cast<const GemRewardData*>(&reward)) return {gems.GemsData(), Gems, count};
    if (dynamic_cast<const SoftCurrencyRewardData*>(&reward)) return {coins.CoinsData(), Soft, count};
    if (dynamic_cast<const BasicDrawTokenRewardData*>(&reward)) {
        return {gacha.BasicDrawTokensData(), BasicDrawToken, count};
    }
    if (dynamic_cast<const AdvancedDrawTokenRewardData*>(&reward)) {
        return {gacha.AdvancedDrawTokensData(), AdvancedDrawToken, count};
    }
    if (dynamic_cast<const PremiumDrawTokenRewardData*>(&reward)) {
        return {gacha.PremiumDrawTokensData(), PremiumDrawToken, count};
    }
    if (dynamic_cast<const GachaCoinRewardData*>(&reward)) return {gacha.GachaCoinsData(), GachaCoins, count};
    const auto* resource = dynamic_cast<const ResourceRewardData*>(&reward);
    return resource ? Counted{catalogue.GetResource(resource->Id()), Resource, count} : Counted();
}

}  // namespace game
