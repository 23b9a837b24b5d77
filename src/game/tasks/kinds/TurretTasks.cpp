#include "game/tasks/kinds/TurretTasks.h"

#include "engine/container/Container.h"
#include "engine/data/TypeRegistry.h"
#include "engine/drawing/Sprite.h"
#include "engine/log/Log.h"
#include "game/raids/towerdefense/TurretBuildSpotEvents.h"
#include "game/tasks/TaskEvents.h"
#include "game/tasks/objects/TurretTaskObjects.h"

namespace game {

DEFINE_REFLECTION(TurretBuildTaskData, TaskData, AS(_spotId, "SpotId"))
REGISTER_TYPE(TurretBuildTaskData);
DEFINE_REFLECTION(TurretUpgradeTaskData, TaskData, AS(_spotId, "SpotId"), AS(_targetUpgradeLevel, "TargetUpgradeLevel"))
REGISTER_TYPE(TurretUpgradeTaskData);

namespace {

Ref<TurretBuildSpotTaskObject> FindSpot(Container& container, const std::string& spotId, const std::string& taskId) {
    const auto spot = container.Resolve<ITaskObjectsRegistry>().TryGetObject<TurretBuildSpotTaskObject>(spotId);
    if (!spot) Log::Error(taskId + ": there is no TurretBuildSpotTaskObject for the spot '" + spotId + "'");
    return spot;
}

}  // namespace

void TurretSpotSubtask::Hint(TaskHintType type) { RequestHint(type, spot); }

bool TurretBuildSubtask::CanAutoComplete() {
    return spot && spot->Spot()->CurrentState() >= TurretBuildSpotState::Built;
}
void TurretBuildSubtask::Initialize() {
    Heard.Hear<TurretBuildSpotEvents::OnTurretBuilt>(
        Bind(this, [this](const TurretBuildSpotEvents::OnTurretBuilt& built) {
            if (spot && built.SpotId == spot->ID()) UpdateProgress(TargetProgress());
        }));
}

bool TurretUpgradeSubtask::CanAutoComplete() { return spot && spot->Spot()->UpgradeLevel() >= _targetUpgradeLevel; }
void TurretUpgradeSubtask::Initialize() {
    Heard.Hear<TurretBuildSpotEvents::OnTurretUpgraded>(
        Bind(this, [this](const TurretBuildSpotEvents::OnTurretUpgraded& upgraded) {
            const bool isEnough = upgraded.NewUpgradeLevel >= _targetUpgradeLevel;
            if (spot && upgraded.SpotId == spot->ID() && isEnough) UpdateProgress(TargetProgress());
        }));
}

TurretSpotTask::TurretSpotTask(std::string id, TaskInfo info, const Ptr<TurretSpotSubtask>& step)
    : StagedTask(std::move(id), std::move(info)) {
    AddStage({step});
    AddProgressWriter(step);
    SetHintProvider(Ref<ITaskHintProvider>(*step));
}

Ptr<ITask> TurretBuildTaskData::CreateTask(Container& container) const {
    return New<TurretSpotTask>(Id(), Info(), New<TurretBuildSubtask>(Id(), FindSpot(container, _spotId, Id())));
}
Ptr<ITask> TurretUpgradeTaskData::CreateTask(Container& container) const {
    const auto spot = FindSpot(container, _spotId, Id());
    return New<TurretSpotTask>(Id(), Info(), New<TurretUpgradeSubtask>(Id(), spot, _targetUpgradeLevel));
}

}  // namespace game
