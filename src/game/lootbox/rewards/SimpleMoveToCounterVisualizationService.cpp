/*
 * Sends the icon of each counted reward from a point in the world to its counter, and refreshes
 * that counter on landing. Rewards that the resolver ties to no resource are passed over.
 */
#include "game/lootbox/rewards/SimpleMoveToCounterVisualizationService.h"

#include "game/economy/resources/IResourcesService.h"
#include "game/lootbox/rewards/ResourceRewardResolver.h"
#include "game/ui/toolkit/flights/IMotionPlayers.h"

namespace game {

SimpleMoveToCounterVisualizationService::SimpleMoveToCounterVisualizationService(
    ResourceRewardResolver& resolver, IResourcesService& resources, IResourceCounterRefreshService& counters,
    Optional<ISimpleMoveToCounterMotionPlayer> motionPlayer)
    : _resolver(resolver), _resources(resources), _counters(counters), _motionPlayer(std::move(motionPlayer)) {}

void SimpleMoveToCounterVisualizationService::Visualize(const std::vector<Ptr<IRewardData>>& rewards,
                                                        Vector3 worldPosition) {
    for (const Ptr<IRewardData>& reward : rewards) {
        const ResourceRewardResolver::Counted shown = _resolver.CountedAs(*reward);
        if (!shown.Resource) continue;
        // Each reward gets its own flight, but a landing shows the whole amount held. If 30 are
        // held after two rewards of 5, the first landing already shows 30, not 25.
        const Callback land = Bind(this, [this, resource = shown.Resource] { RefreshCounter(resource); });
        if (_motionPlayer) {
            _motionPlayer->Play(shown.Resource->Icon, shown.Counter, worldPosition, shown.Count, land);
        } else {
            // With no motion player the counter is refreshed at once, inside Visualize.
            land();
        }
    }
}

void SimpleMoveToCounterVisualizationService::RefreshCounter(const Ptr<ResourceData>& resource) {
    _counters.RefreshCounter(resource, _resources.GetResourceCount(resource));
}

}  // namespace game
