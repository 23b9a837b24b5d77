/*
 * Turns rewards into icon flights: the resolver sums the list up, and each entry that can be shown
 * gets an icon, a counter, a count and a landing callback.
 */
#include "game/lootbox/rewards/RewardFlights.h"

#include "game/economy/resources/IResourcesService.h"
#include "game/lootbox/rewards/ResourceRewardResolver.h"

namespace game {

std::vector<RewardFlights::Flight> RewardFlights::Of(const RewardList& rewards) {
    std::vector<Flight> flights;
    for (const Ptr<IRewardData>& reward : _resolver.Summarize(rewards)) {
        const ResourceRewardResolver::Shown shown = _resolver.ShownAs(*reward);
        if (!shown.Icon || shown.Count < 1) continue;
        Callback land;
        if (shown.Resource) {
            land = Bind(this, [this, resource = shown.Resource] {
                // The amount is read on landing, so the counter shows what is held then.
                _counters.RefreshCounter(resource, _resources.GetResourceCount(resource));
            });
        }
        flights.push_back({shown.Icon, shown.Counter, shown.Count, land});
    }
    return flights;
}

}  // namespace game
