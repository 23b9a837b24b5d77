#pragma once

namespace game {

class IRewardService;
class ISimpleMoveToCounterVisualizationService;
class ResourceRewardResolver;

/// Pays for a task.
class TaskRewardHandler final : public Object {
public:
    struct Services : Dependencies {
        IRewardService& Giver;
        ISimpleMoveToCounterVisualizationService& Flights;
        ResourceRewardResolver& Rewards;
        IResourcesService& Resources;
        IResourceCounterRefreshService& Counters;
    };
    explicit TaskRewardHandler(Services services) : _services(services) {}
    /// Icons fly from there, unless nobody sees it.
    void GrantReward(const TaskData& task, std::optional<Vector3> fromPosition);

private:
    Services _services;
};

}  // namespace game
