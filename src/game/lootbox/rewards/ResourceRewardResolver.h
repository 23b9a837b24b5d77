#pragma once

#include "game/economy/resources/IResourceCounterRegistry.h"
#include "game/lootbox/rewards/IRewardData.h"

namespace game {

class IFuelService;
class InventoryCatalogue;
class MoneyRewards;

/// Money is a resource too, but is given by the service of its kind, and has a counter of its own.
class ResourceRewardResolver final : public Object {
public:
    struct Services : Dependencies {
        MoneyRewards& Money;
        IResourceDataRepository& Catalogue;
        Optional<InventoryCatalogue> Items;
        Optional<IFuelService> Fuel;
    };
    explicit ResourceRewardResolver(const Services& services) : _services(services) {}

    /// `place` tells the analytics where gems and coins came from.
    Ptr<IRewardData> Resolve(const ResourceData& resource, int count, std::string place) const;

    /// How its icons fly, and to which counter. Without an icon it isn't shown.
    struct Shown {
        Ptr<Sprite> Icon;
        ResourceCounterType Counter = ResourceCounterType::Fallback;
        int Count = 0;
        Ptr<ResourceData> Resource;  // what that counter counts
    };
    Shown ShownAs(const IRewardData& reward) const;
    /// One reward for each resource and kind of money, in the order in which they come first. All others stay.
    RewardList Summarize(const RewardList& rewards) const;

private:
    Services _services;
};

}  // namespace game
