/*
 * Translates between resources and the rewards that bring them. Resolve makes the reward for a
 * resource, ShownAs finds the icon, counter and count for a reward, and Summarize uses both to
 * merge rewards of the same resource. Money is looked up in MoneyRewards before anything is
 * treated as a plain resource.
 */
#include "game/lootbox/rewards/ResourceRewardResolver.h"

#include "game/economy/resources/IResourceDataRepository.h"
#include "game/home/stations/IFuelService.h"
#include "game/inventory/InventoryCatalogue.h"
#include "game/lootbox/rewards/MoneyRewards.h"
#include "game/lootbox/rewards/PurchaseRewardData.h"
#include "game/lootbox/rewards/RewardData.h"

namespace game {

Ptr<IRewardData> ResourceRewardResolver::Resolve(const ResourceData& resource, int count, std::string place) const {
    if (const MoneyRewards::Kind* money = _services.Money.Find(resource)) return money->Make(count, std::move(place));
    // Plain resources carry no place, so it is dropped here.
    return New<ResourceRewardData>(resource, count);
}

// An empty result means that there is nothing to show. Items and the fuel tank leave Resource
// unset, which keeps Summarize from merging them.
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
    // Rewards without a count, such as SquadPlaceRewardData, have no icon here.
    if (!counted) return {};
    const auto as = [&](const Ptr<ResourceData>& resource, ResourceCounterType counter) {
        return resource ? Shown{resource->Icon, counter, counted->GetCount(), resource} : Shown();
    };
    if (const MoneyRewards::Kind* money = _services.Money.Find(reward)) return as(money->Resource(), money->Counter);
    const auto* resource = dynamic_cast<const ResourceRewardData*>(&reward);
    // Counted, but neither money nor a resource: UnitCardsRewardData, for example, ends here.
    if (!resource) return {};
    const bool isFuel = _services.Fuel && resource->Id() == _services.Fuel->FuelResource()->ID;
    return as(_services.Catalogue.GetResource(resource->Id()),
              isFuel ? ResourceCounterType::Fuel : ResourceCounterType::Resource);
}

// 5 gems, an item and 3 gems become 8 gems and the item. The sum is a new reward in the place of
// the first, and the rewards passed in aren't changed. Entries must not be null.
RewardList ResourceRewardResolver::Summarize(const RewardList& rewards) const {
    RewardList merged;
    for (const Ptr<IRewardData>& reward : rewards) {
        const Shown shown = ShownAs(*reward);
        const auto same = std::ranges::find_if(merged, [&](const Ptr<IRewardData>& each) {
            // Without the first check, rewards that have no resource would all match each other.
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
