#include "game/lootbox/rewards/ResourceRewardResolver.h"

#include "game/economy/currency/IGachaCurrencyService.h"
#include "game/economy/currency/IGemCurrencyService.h"
#include "game/economy/currency/ISoftCurrencyService.h"
#include "game/economy/resources/IResourceDataRepository.h"
#include "game/home/stations/IFuelService.h"
#include "game/inventory/InventoryCatalogue.h"
#include "game/lootbox/rewards/PurchaseRewardData.h"
#include "game/lootbox/rewards/RewardData.h"

namespace game {

Ptr<IRewardData> ResourceRewardResolver::Resolve(const ResourceData& resource, int count, std::string place) const {
    const auto is = [&](const Ptr<ResourceData>& money) { return money && money->ID == resource.ID; };
    const auto& [gems, coins, gacha, catalogue, items, fuel] = _services;
    if (is(gems.GemsData())) return New<GemRewardData>(count, std::move(place));
    if (is(coins.CoinsData())) return New<SoftCurrencyRewardData>(count, std::move(place));
    if (is(gacha.BasicDrawTokensData())) return New<BasicDrawTokenRewardData>(count);
    if (is(gacha.AdvancedDrawTokensData())) return New<AdvancedDrawTokenRewardData>(count);
    if (is(gacha.PremiumDrawTokensData())) return New<PremiumDrawTokenRewardData>(count);
    if (is(gacha.GachaCoinsData())) return New<GachaCoinRewardData>(count);
    return New<ResourceRewardData>(resource, count);
}

ResourceRewardResolver::Shown ResourceRewardResolver::ShownAs(const IRewardData& reward) const {
    if (const auto* item = dynamic_cast<const InventoryItemRewardData*>(&reward)) {
        const InventoryItemData* data = _services.Items ? _services.Items->GetItemData(item->ItemId()) : nullptr;
        return data ? Shown{data->ItemIcon, ResourceCounterType::Fallback, 1} : Shown();
    }
    if (const auto* tank = dynamic_cast<const FuelMaxRewardData*>(&reward)) {
        const Ptr<ResourceData> fuel = _services.Fuel ? _services.Fuel->FuelResource() : nullptr;
        return fuel ? Shown{fuel->Icon, ResourceCounterType::Fallback, tank->GetBonusAmount()} : Shown();
    }
    const auto* counted = dynamic_cast<const CountedRewardData*>(&reward);
    if (!counted) return {};
    const auto as = [&](const Ptr<ResourceData>& resource, ResourceCounterType counter) {
        return resource ? Shown{resource->Icon, counter, counted->GetCount(), resource} : Shown();
    };
    using enum ResourceCounterType;
    const auto& [gems, coins, gacha, catalogue, items, fuel] = _services;
    if (dynamic_cast<const GemRewardData*>(&reward)) return as(gems.GemsData(), Gems);
    if (dynamic_cast<const SoftCurrencyRewardData*>(&reward)) return as(coins.CoinsData(), Soft);
    if (dynamic_cast<const BasicDrawTokenRewardData*>(&reward)) return as(gacha.BasicDrawTokensData(), BasicDrawToken);
    if (dynamic_cast<const AdvancedDrawTokenRewardData*>(&reward)) {
        return as(gacha.AdvancedDrawTokensData(), AdvancedDrawToken);
    }
    if (dynamic_cast<const PremiumDrawTokenRewardData*>(&reward)) {
        return as(gacha.PremiumDrawTokensData(), PremiumDrawToken);
    }
    if (dynamic_cast<const GachaCoinRewardData*>(&reward)) return as(gacha.GachaCoinsData(), GachaCoins);
    const auto* resource = dynamic_cast<const ResourceRewardData*>(&reward);
    return resource ? as(catalogue.GetResource(resource->Id()), Resource) : Shown();
}

RewardList ResourceRewardResolver::Summarize(const RewardList& rewards) const {
    RewardList merged;
    for (const Ptr<IRewardData>& reward : rewards) {
        const Shown shown = ShownAs(*reward);
        const auto same = std::ranges::find_if(merged, [&](const Ptr<IRewardData>& each) {
            return shown.Resource && ShownAs(*each).Resource == shown.Resource;
        });
        if (same == merged.end()) {
            merged.push_back(reward);
        } else {
            *same = Resolve(*shown.Resource, AddSaturated(ShownAs(**same).Count, shown.Count), "");
        }
    }
    return merged;
}

}  // namespace game
