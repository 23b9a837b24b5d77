#include "game/lootbox/rewards/SimpleMoveToCounterVisualizationService.h"

#include "game/economy/resources/IResourcesService.h"
#include "game/lootbox/rewards/ResourceRewardResolver.h"

namespace game {

void SimpleMoveToCounterVisualizationService::Visualize(const std::vector<Ptr<IRewardData>>& rewards,
                                                        Vector3 /*worldPosition*/) {
    for (const Ptr<IRewardData>& reward : rewards) {
        const auto [resource, counter, count] = _resolver.CountedAs(*reward);
        if (resource) _counters.RefreshCounter(resource, _resources.GetResourceCount(resource));
    }
}

}  // namespace game
