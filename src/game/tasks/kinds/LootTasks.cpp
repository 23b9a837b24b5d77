#include "game/tasks/kinds/LootTasks.h"

#include "engine/data/TypeRegistry.h"
#include "engine/drawing/Sprite.h"
#include "game/base/loot/LootableData.h"
#include "game/base/stations/IToolProgressService.h"
#include "game/base/stations/ToolConfig.h"
#include "game/base/stations/ToolData.h"
#include "game/core/GameConfig.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/tasks/objects/LootTaskObjects.h"
#include "game/tasks/steps/LootSubtasks.h"
#include "game/tasks/steps/StationSubtasks.h"

#include <algorithm>

namespace game {

DEFINE_REFLECTION(AreaLootableDestroyTaskData, TaskData, AS(_lootableAreaID, "LootableAreaID"))
REGISTER_TYPE(AreaLootableDestroyTaskData);
DEFINE_REFLECTION(PickupItemTaskData, TaskData, AS(_pickupItemsID, "PickupItemsID"))
REGISTER_TYPE(PickupItemTaskData);

// Break

LootableDestroyTask::LootableDestroyTask(std::string id, TaskInfo info,
                                         const std::vector<Ref<LootableTaskObject>>& lootables,
                                         const Ref<PlayerCharacterController>& hero, const StepServices& services)
    : StagedTask(std::move(id), std::move(info)), _pointers(lootables.begin(), lootables.end()) {
    const auto destroy = New<LootableDestroySubtask>(ID(), lootables, hero, services);
    int level = 0;
    for (const Ref<LootableTaskObject>& each : lootables) level = std::max(level, each->Lootable()->Level());
    if (!destroy->CanAutoComplete()) AddToolStages(level, services);
    AddStage({destroy});
    AddProgressWriter(destroy);
    if (services.ToolProgress->Level() >= level) SetHintProvider(Ref<ITaskHintProvider>(*destroy));
}

void LootableDestroyTask::AddToolStages(int level, const StepServices& services) {
    const Ptr<ToolData> tool = GameConfig::Instance->Tool->ToolLevelContainer.TryGetToolBy(level);
    if (!tool) return;
    const TaskInfo info(ID(), std::to_string(level), tool->Icon);
    const auto job = New<ToolUpgradeJob>(level, services);
    AddStage({New<StationStartSubtask>(info, job, services)});
    AddStage({New<StationWaitSubtask>(info, job, services)});
    AddStage({New<StationClaimSubtask>(info, job, services)});
}

Ptr<ITask> AreaLootableDestroyTaskData::CreateTask(Container& container) const {
    const StepServices services(container);
    const auto area = services.Objects->TryGetObject<AreaLootableTaskObject>(_lootableAreaID);
    return New<LootableDestroyTask>(Id(), Info(), area ? area->Lootables() : std::vector<Ref<LootableTaskObject>>(),
                                    container.TryResolve<PlayerCharacterController>(), services);
}

// Pick up

PickupItemTask::PickupItemTask(std::string id, TaskInfo info, const std::vector<std::string>& items,
                               const StepServices& services)
    : StagedTask(std::move(id), std::move(info)) {
    std::vector<Ptr<ISubtask>> steps;
    for (const std::string& item : items) steps.push_back(New<PickupItemSubtask>(ID(), item, services));
    AddStage(steps);
    for (const Ptr<ISubtask>& step : steps) AddProgressWriter(step);
}

Ptr<ITask> PickupItemTaskData::CreateTask(Container& container) const {
    return New<PickupItemTask>(Id(), Info(), _pickupItemsID, StepServices(container));
}

}  // namespace game
