#include "game/tasks/kinds/TurretTasks.h"

#include "engine/container/Container.h"
#include "engine/data/TypeRegistry.h"
#include "engine/drawing/Sprite.h"
#include "engine/log/Log.h"
#include "game/raids/buildspots/TurretBuildSpotConfig.h"
#include "game/raids/turrets/BaseTurretData.h"
#include "game/tasks/kinds/StationTasks.h"
#include "game/tasks/objects/TurretTaskObjects.h"
#include "game/tasks/steps/ResourceSubtask.h"
#include "game/tasks/steps/TurretJob.h"

namespace game {

DEFINE_REFLECTION(TurretBuildTaskData, TaskData, AS(_spotId, "SpotId"))
REGISTER_TYPE(TurretBuildTaskData);
DEFINE_REFLECTION(TurretUpgradeTaskData, TaskData, AS(_spotId, "SpotId"), AS(_targetUpgradeLevel, "TargetUpgradeLevel"))
REGISTER_TYPE(TurretUpgradeTaskData);

namespace {

/// Level 0: that it stands there.
Ptr<ITask> MakeTask(const TaskData& task, const std::string& spotId, int upgradeLevel, Container& container) {
    const StepServices services(container);
    const auto place = services.Objects->TryGetObject<TurretBuildSpotTaskObject>(spotId);
    const auto job = New<TurretJob>(place, upgradeLevel);
    TaskInfo thing(task.Id(), "", nullptr);
    std::vector<Ptr<ISubtask>> steps;
    if (place) {
        const TurretBuildSpotController& spot = *place->Spot();
        const TurretBuildSpotConfig& config = *spot.Config();
        const Ptr<BaseTurretData> turret = spot.SelectedOption() ? spot.SelectedOption() : config.GetOption(0);
        if (turret) thing = TaskInfo(task.Id(), "", turret->Icon);
        const AchievementCondition& price =
            upgradeLevel == 0 ? config.BuildCondition : config.GetUpgradeCondition(upgradeLevel - 1);
        for (const ResourceCapacity& part : price.Resources) {
            steps.push_back(New<ResourceSubtask>(task.Id(), part, services));
        }
    } else {
        Log::Error(task.Id() + " will be skipped: there is no build spot '" + spotId + "'");
    }
    steps.push_back(New<StationStartSubtask>(thing, job, services));
    return New<StationTask>(task.Id(), task.Info(), std::move(steps), thing, job, services);
}

}  // namespace

Ptr<ITask> TurretBuildTaskData::CreateTask(Container& container) const {
    return MakeTask(*this, _spotId, 0, container);
}
Ptr<ITask> TurretUpgradeTaskData::CreateTask(Container& container) const {
    return MakeTask(*this, _spotId, _targetUpgradeLevel, container);
}

}  // namespace game
