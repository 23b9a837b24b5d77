/*
 * Turns turret settings into station tasks: gather the price, then start the job, then what
 * StationTask does with that job. Building and upgrading on a spot go through the same MakeTask,
 * where level 0 means building. Upgrading a whole kind works on a stand instead of a build spot
 * and takes its price from the turret data. In all three, one TurretJob is shared by the resource
 * steps, the start step and the task.
 */
#include "game/tasks/kinds/TurretTasks.h"

#include "game/tasks/kinds/StationTasks.h"
#include "game/tasks/objects/TurretTaskObjects.h"
#include "game/tasks/steps/ResourceSubtask.h"
#include "game/tasks/steps/TurretJob.h"
#include "game/turrets/BaseTurretData.h"
#include "game/turrets/buildspots/TurretBuildSpotConfig.h"

namespace game {

DEFINE_REFLECTION(TurretBuildTaskData, TaskData, _spotId, _isAnySpotEnough)
REGISTER_TYPE(TurretBuildTaskData);
DEFINE_REFLECTION(TurretUpgradeTaskData, TaskData, _spotId, _targetUpgradeLevel, _isAnySpotEnough)
REGISTER_TYPE(TurretUpgradeTaskData);
DEFINE_REFLECTION(GlobalTurretUpgradeTaskData, TaskData, _turretData, _targetUpgradeLevel)
REGISTER_TYPE(GlobalTurretUpgradeTaskData);

namespace {

/// The price and the step that pays it.
std::vector<Ptr<ISubtask>> StartSteps(const std::vector<ResourceCapacity>& price, const TaskInfo& thing,
                                      const Ptr<const StationJob>& job, const StepServices& services) {
    // One step for each resource of the price, then the start. With an empty price the start is
    // the only step.
    std::vector<Ptr<ISubtask>> steps;
    for (const ResourceCapacity& part : price)
        steps.push_back(New<JobResourceSubtask>(thing.ID(), part, job, services));
    steps.push_back(New<StationStartSubtask>(thing, job, services));
    return steps;
}

/// Level 0: that it stands there.
Ptr<ITask> MakeTask(const TaskData& task, const std::string& spotId, int upgradeLevel, Container& container,
                    bool isAnySpotEnough = false) {
    const StepServices services(container);
    const auto place = services.Objects->TryGetObject<TurretBuildSpotTaskObject>(spotId);
    // The named spot comes first, even when it wasn't found and both of its entries are null.
    std::vector<TurretJob::Spot> spots{{place, place ? place->Spot() : nullptr}};
    if (isAnySpotEnough) {
        for (const auto& other : services.Objects->GetObjectsGroup<TurretBuildSpotTaskObject>()) {
            // The named spot is in the list already and would otherwise be entered twice.
            if (other != place) spots.push_back({other, other->Spot()});
        }
    }
    const auto job = New<TurretJob>(std::move(spots), upgradeLevel, services.Messages);
    // Stays without an icon if the spot is missing or no turret can be named yet.
    TaskInfo thing(task.Id(), "", nullptr);
    std::vector<ResourceCapacity> price;
    if (place) {
        const TurretBuildSpotController& spot = *place->Spot();
        const TurretBuildSpotConfig& config = *spot.Config();
        // Of several kinds nobody knows which one she'll choose.
        const Ptr<BaseTurretData> turret = config.Options.size() > 1 ? spot.SelectedOption() : config.GetOption(0);
        // With several options and none selected there is no turret, so the icon stays empty. The
        // price doesn't depend on the choice and is set all the same.
        if (turret) thing = TaskInfo(task.Id(), "", turret->Icon);
        // Upgrade conditions are indexed from 0: target level 2 reads condition 1, and level 0
        // reads the build condition. It is the price of that one level, not a sum over the levels
        // before it.
        price = (upgradeLevel == 0 ? config.BuildCondition : config.GetUpgradeCondition(upgradeLevel - 1)).Resources;
    } else {
        // The task is still created, with no price and with the missing spot in its job.
        Log::Error(task.Id() + " will be skipped: there is no build spot '" + spotId + "'");
    }
    return New<StationTask>(task.Id(), task.Info(), StartSteps(price, thing, job, services), thing, job, services);
}

}  // namespace

Ptr<ITask> TurretBuildTaskData::CreateTask(Container& container) const {
    return MakeTask(*this, _spotId, 0, container, _isAnySpotEnough);
}
Ptr<ITask> TurretUpgradeTaskData::CreateTask(Container& container) const {
    return MakeTask(*this, _spotId, _targetUpgradeLevel, container, _isAnySpotEnough);
}

Ptr<ITask> GlobalTurretUpgradeTaskData::CreateTask(Container& container) const {
    const StepServices services(container);
    const auto stand = services.Objects->TryGetObject<GlobalTurretUpgradeTaskObject>(_turretData->Id);
    if (!stand) Log::Error(Id() + " will be skipped: there is no stand for '" + _turretData->Id + "'");
    // Shown levels start at 1 and those of the job at 0, so a target of 3 becomes 2. The lower
    // bound of 1 keeps a target of 1 from becoming 0, which would mean building.
    const auto job = New<TurretJob>(std::vector<TurretJob::Spot>{{stand, stand ? stand->Stand() : nullptr}},
                                    std::max(_targetUpgradeLevel - 1, 1), services.Messages);
    // The price is that of the stand's present level, and is left out once the job has started.
    // The stand is read only while the job isn't started, so a job without a stand has to count as
    // started.
    const GlobalTurretUpgradeBundle* next =
        job->IsStarted() ? nullptr : _turretData->GetGlobalUpgradeBundle(stand->Stand()->UpgradeLevel());
    const TaskInfo thing(Id(), "", _turretData->Icon);
    return New<StationTask>(
        Id(), Info(),
        StartSteps(next ? next->Condition.Resources : std::vector<ResourceCapacity>{}, thing, job, services), thing,
        job, services);
}

}  // namespace game
