/*
 * Declares the service that flies reward icons to their counters. It holds references to the
 * resolver, the resource amounts and the counters, so these must outlive it.
 */
#pragma once

#include "game/lootbox/rewards/ISimpleMoveToCounterVisualizationService.h"

namespace game {

class ISimpleMoveToCounterMotionPlayer;
class ResourceRewardResolver;

class SimpleMoveToCounterVisualizationService final : public Object, public ISimpleMoveToCounterVisualizationService {
public:
    SimpleMoveToCounterVisualizationService(ResourceRewardResolver& resolver, IResourcesService& resources,
                                            IResourceCounterRefreshService& counters,
                                            Optional<ISimpleMoveToCounterMotionPlayer> motionPlayer);
    void Visualize(const std::vector<Ptr<IRewardData>>& rewards, Vector3 worldPosition) override;

private:
    // Shows the amount held at the time of the call, not the amount of one reward.
    void RefreshCounter(const Ptr<ResourceData>& resource);

    ResourceRewardResolver& _resolver;
    IResourcesService& _resources;
    IResourceCounterRefreshService& _counters;
    // Empty if none was bound; Visualize then refreshes the counters without a flight.
    Ref<ISimpleMoveToCounterMotionPlayer> _motionPlayer;
};

}  // namespace game
