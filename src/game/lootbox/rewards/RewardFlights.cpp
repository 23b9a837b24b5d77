#include "game/lootbox/rewards/RewardFlights.h"

#include "game/economy/resources/IResourcesService.h"
#include "game/lootbox/rewards/ResourceRewardResolver.h"

namespace game {

std::vector<RewardFlights::Flight> RewardFlights::Of(const RewardList& rewards) {
    std::vector<Flight> flights;
    for (const Ptr<IRewardData>& reward : rewards) {
        const ResourceRewardResolver::Shown shown = _resolver.ShownAs(*reward);
        if (!shown.Icon || shown.Count < 1) continue;
        const bool isMoney =
            shown.Counter != ResourceCounterType::Resource && shown.Counter != ResourceCounterType::Fallback;
        const auto same = std::ranges::find(flights, shown.Counter, &Flight::Counter);
        if (isMoney && same != flights.end()) {
            same->Count += shown.Count;
            continue;
        }
        Callback land;
        if (shown.Resource) {
            land = Bind(this, [this, resource = shown.Resource] {
                _counters.RefreshCounter(resource, _resources.GetResourceCount(resource));
            });
        }
        flights.push_back({shown.Icon, shown.Counter, shown.Count, land});
    }
    return flights;
}

}  // namespace game
