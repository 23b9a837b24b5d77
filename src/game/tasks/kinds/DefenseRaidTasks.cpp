/*
 * Turns the data of three defense raid tasks into running tasks: setting out, winning, and beating
 * the enemies met first. The two raid tasks build a goal from the container and their raid id and
 * hand it to their step. The third needs a service instead of a goal, and yields no task where
 * that service isn't registered.
 */
#include "game/tasks/kinds/DefenseRaidTasks.h"

#include "game/home/stations/IFuelService.h"
#include "game/raids/towerdefense/IFirstSpawnEnemies.h"
#include "game/tasks/steps/FirstSpawnEnemySubtask.h"

namespace game {

REGISTER_TYPE(TowerDefenseRaidStartTaskData);
REGISTER_TYPE(TowerDefenseRaidCompleteTaskData);
DEFINE_REFLECTION(FirstSpawnEnemyTaskData, TaskData, _useRaidInfoCount, _targetKillCount)
REGISTER_TYPE(FirstSpawnEnemyTaskData);

Ptr<ITask> TowerDefenseRaidStartTaskData::CreateTask(Container& container) const {
    const RaidGoal goal = RaidGoal::Defense(container, raidId);
    if (!isLedByHand) return New<RaidTask>(Id(), Info(), raidId, New<RaidStartSubtask>(Id(), goal));
    FillUpForLesson(container.Resolve<IFuelService>());
    return New<RaidMapLessonTask>(Id(), Info(), container, tutorial, goal,
                                  New<RaidMapStartRaidSubtask>(Id(), container, tutorial, goal));
}

Ptr<ITask> TowerDefenseRaidCompleteTaskData::CreateTask(Container& container) const {
    return New<RaidTask>(Id(), Info(), raidId, New<RaidCompleteSubtask>(Id(), RaidGoal::Defense(container, raidId)));
}

Ptr<ITask> FirstSpawnEnemyTaskData::CreateTask(Container& container) const {
    const Ref<IFirstSpawnEnemies> enemies = container.TryResolve<IFirstSpawnEnemies>();
    if (!enemies) return nullptr;
    // With the flag set, `_targetKillCount` is ignored: 5 enemies reported by the service make a
    // target of 5, though the field says 1.
    const int count = _useRaidInfoCount ? enemies->GetFirstSpawnEnemyTotalCount() : _targetKillCount;
    return New<SingleStepTask>(Id(), Info(), New<FirstSpawnEnemySubtask>(Id(), *enemies, count));
}

}  // namespace game
