#include "game/tasks/kinds/DefenseRaidTasks.h"

#include "engine/container/Container.h"
#include "engine/data/TypeRegistry.h"
#include "engine/drawing/Sprite.h"
#include "game/base/stations/IFuelService.h"
#include "game/raids/towerdefense/IFirstSpawnEnemies.h"
#include "game/tasks/kinds/RaidTask.h"
#include "game/tasks/steps/FirstSpawnEnemySubtask.h"

namespace game {

DEFINE_REFLECTION(TowerDefenseRaidStartTaskData, TaskData, AS(_raidId, "RaidId"),
                  AS(_isTutorialFlowEnabled, "IsTutorialFlowEnabled"), AS(_tutorialData, "Tutorial"))
REGISTER_TYPE(TowerDefenseRaidStartTaskData);
DEFINE_REFLECTION(TowerDefenseRaidCompleteTaskData, TaskData, AS(_raidId, "RaidId"))
REGISTER_TYPE(TowerDefenseRaidCompleteTaskData);
DEFINE_REFLECTION(FirstSpawnEnemyTaskData, TaskData, AS(_useRaidInfoCount, "UseRaidInfoCount"),
                  AS(_targetKillCount, "TargetKillCount"))
REGISTER_TYPE(FirstSpawnEnemyTaskData);

Ptr<ITask> TowerDefenseRaidStartTaskData::CreateTask(Container& container) const {
    const RaidGoal goal = RaidGoal::Defense(container, _raidId);
    if (!_isTutorialFlowEnabled) return New<RaidTask>(Id(), Info(), _raidId, New<RaidStartSubtask>(Id(), goal));
    FillUpForLesson(container.Resolve<IFuelService>());
    return New<RaidMapLessonTask>(Id(), Info(), container, _tutorialData, _raidId,
                                  New<RaidMapStartRaidSubtask>(Id(), container, _tutorialData, goal));
}

Ptr<ITask> TowerDefenseRaidCompleteTaskData::CreateTask(Container& container) const {
    return New<RaidTask>(Id(), Info(), _raidId, New<RaidCompleteSubtask>(Id(), RaidGoal::Defense(container, _raidId)));
}

Ptr<ITask> FirstSpawnEnemyTaskData::CreateTask(Container& container) const {
    const Ref<IFirstSpawnEnemies> enemies = container.TryResolve<IFirstSpawnEnemies>();
    if (!enemies) return nullptr;
    const int count = _useRaidInfoCount ? enemies->GetFirstSpawnEnemyTotalCount() : _targetKillCount;
    return New<SingleStepTask>(Id(), Info(), New<FirstSpawnEnemySubtask>(Id(), *enemies, count));
}

}  // namespace game
