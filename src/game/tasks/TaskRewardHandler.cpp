/*
 * Pays a task's reward through the reward service and then shows it, as icons flying from a
 * position or as a refreshed counter.
 */
#include "game/tasks/TaskRewardHandler.h"

#include "game/economy/resources/IResourcesService.h"
#include "game/lootbox/rewards/IRewardService.h"
#include "game/lootbox/rewards/ISimpleMoveToCounterVisualizationService.h"
#include "game/lootbox/rewards/ResourceRewardResolver.h"
#include "game/tasks/TaskData.h"

namespace game {

void TaskRewardHandler::GrantReward(const TaskData& task, std::optional<Vector3> fromPosition) {
    if (!task.HasReward()) return;
    const ResourceCapacity& given = task.Reward();
    const Ptr<IRewardData> reward = _services.Rewards.Resolve(*given.Data, given.Capacity, "task_reward");
    // When the service refuses, nothing may be shown, or players would see a gain they didn't get.
    if (!_services.Giver.TryExecute(*reward)) return;
    if (fromPosition) return _services.Flights.Visualize({reward}, *fromPosition);
    // Counters wait for icons, and none fly.
    _services.Counters.RefreshCounter(given.Data, _services.Resources.GetResourceCount(given.Data));
}

}  // namespace game
