/*
 * Lays out the lesson that leads over the raid map: wait for the feature to unlock, open the map,
 * select the raid's point, start the raid. The same goal is given to the steps on the map, so they
 * lead to one raid.
 */
#include "game/tasks/kinds/RaidTask.h"

#include "game/tasks/steps/WaitFeatureUnlockSubtask.h"

namespace game {

DEFINE_REFLECTION(RaidTaskData, TaskData, AS(raidId, "RaidId"))
DEFINE_REFLECTION(RaidStartTaskData, RaidTaskData, AS(isLedByHand, "IsTutorialFlowEnabled"), AS(tutorial, "Tutorial"))

RaidMapLessonTask::RaidMapLessonTask(const std::string& id, TaskInfo info, Container& container,
                                     const TowerDefenseRaidStartTutorialData& tutorial, const RaidGoal& goal,
                                     const Ptr<RaidMapStartRaidSubtask>& start)
    : StagedTask(id, std::move(info)), _raidId(goal.RaidId) {
    AddStage({New<WaitFeatureUnlockSubtask>(id, container.Resolve<IFeatureUnlockPresenter>())});
    AddStage({New<RaidMapOpenSubtask>(id, container, tutorial, goal)});
    AddStage({New<RaidMapPointSelectSubtask>(id, container, tutorial, goal)});
    // The caller's own step, which also supplies the progress and the hints.
    AddStage({start});
    AddProgressWriter(start);
    SetHintProvider(Ref<ITaskHintProvider>(*start));
}

}  // namespace game
