#pragma once

namespace game {

class IRewardService;
class ISimpleMoveToCounterVisualizationService;
class ResourceRewardResolver;

/// Pays for a task.
class TaskRewardHandler final : public Object {
public:
    TaskRewardHandler(IRewardService& rewardService, ISimpleMoveToCounterVisualizationService& visualization,
                      ResourceRewardResolver& rewardResolver)
        : _rewardService(rewardService), _visualization(visualization), _rewardResolver(rewardResolver) {}
    /// Icons fly from there, unless nobody sees it.
    void GrantReward(const TaskData& task, std::optional<Vector3> fromPosition);

private:
    IRewardService& _rewardService;
    ISimpleMoveToCounterVisualizationService& _visualization;
    ResourceRewardResolver& _rewardResolver;
};

}  // namespace game
