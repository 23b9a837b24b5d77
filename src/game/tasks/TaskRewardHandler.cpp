#include "game/tasks/TaskRewardHandler.h"

#include "game/lootbox/rewards/IRewardService.h"
#include "game/lootbox/rewards/ISimpleMoveToCounterVisualizationService.h"
#include "game/lootbox/rewards/ResourceRewardResolver.h"
#include "game/tasks/TaskData.h"

namespace game {

void TaskRewardHandler::GrantReward(const TaskData& task, std::optional<Vector3> fromPosition) {
    if (!task.HasReward()) return;
    const ResourceCapacity& given = task.Reward();
    const Ptr<IRewardData> reward = _rewardResolver.Resolve(*given.Data, given.Capacity, "task_reward");
    if (_rewardService.TryExecute(*reward) && fromPosition) _visualization.Visualize({reward}, *fromPosition);
}

}  // namespace game
