#pragma once

#include "engine/math/Vector3.h"
#include "engine/objects/Object.h"
#include "game/Engine.h"

#include <optional>

namespace game {

class IRewardService;
class ISimpleMoveToCounterVisualizationService;
class ResourceRewardResolver;
class TaskData;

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
