#pragma once

#include "game/lootbox/rewards/ISimpleMoveToCounterVisualizationService.h"

namespace game {

class IResourceCounterRefreshService;
class IResourcesService;
class ResourceRewardResolver;

class SimpleMoveToCounterVisualizationService final : public Object, public ISimpleMoveToCounterVisualizationService {
public:
    SimpleMoveToCounterVisualizationService(ResourceRewardResolver& resolver, IResourcesService& resources,
                                            IResourceCounterRefreshService& counters)
        : _resolver(resolver), _resources(resources), _counters(counters) {}
    void Visualize(const std::vector<Ptr<IRewardData>>& rewards, Vector3 worldPosition) override;

private:
    ResourceRewardResolver& _resolver;
    IResourcesService& _resources;
    IResourceCounterRefreshService& _counters;
};

}  // namespace game
