#include "game/tasks/kinds/StationTasks.h"

#include "engine/data/TypeRegistry.h"
#include "engine/drawing/Sprite.h"
#include "game/base/repairs/RepairableData.h"
#include "game/base/repairs/RepairableRemoteContainer.h"
#include "game/base/stations/ToolData.h"
#include "game/base/stations/craft/CraftData.h"
#include "game/base/stations/tool/ToolRemoteContainer.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/tasks/steps/ResourceSubtask.h"

namespace game {

DEFINE_REFLECTION(CraftTaskData, TaskData, AS(_craftData, "CraftData"), AS(_resourceCount, "ResourceCount"),
                  AS(_enableTutorial, "EnableTutorial"), AS(_tutorial, "Tutorial"))
REGISTER_TYPE(CraftTaskData);
DEFINE_REFLECTION(RepairTaskData, TaskData, AS(_repairableData, "RepairableData"))
REGISTER_TYPE(RepairTaskData);
DEFINE_REFLECTION(ToolUpgradeTaskData, TaskData, AS(_toolData, "ToolData"))
REGISTER_TYPE(ToolUpgradeTaskData);

StationTask::StationTask(std::string id, TaskInfo info, std::vector<Ptr<ISubtask>> price, const TaskInfo& thing,
                         const Ptr<const StationJob>& job, const StepServices& services)
    : StagedTask(std::move(id), std::move(info)) {
    const auto claim = New<StationClaimSubtask>(thing, job, services);
    AddStage(std::move(price), TaskStageAutoCompleteType::LastSubtask);
    AddStage({New<StationWaitSubtask>(thing, job, services)});
    AddStage({claim});
    AddProgressWriter(claim);
    SetHintProvider(Ref<ITaskHintProvider>(*claim));
}

Ptr<ITask> CraftTaskData::CreateTask(Container& container) const {
    const StepServices services(container);
    const CraftSwapRequest& recipe = _craftData->CraftSwapRequest();
    const TaskInfo product(Id(), recipe.ResourceOut.Data->Name, recipe.ResourceOut.Data->Icon);
    const auto job = New<CraftJob>(_craftData, _resourceCount, services);
    ResourceCapacity input = recipe.ResourceIn;
    input.Capacity *= _resourceCount;
    const auto lesson = _enableTutorial ? std::optional(_tutorial) : std::nullopt;
    return New<StationTask>(Id(), Info(),
                            std::vector<Ptr<ISubtask>>{
                                New<ResourceSubtask>(Id(), input, services),
                                New<CraftStartSubtask>(product, _craftData->ID, _resourceCount, lesson, job, services)},
                            product, job, services);
}

Ptr<ITask> RepairTaskData::CreateTask(Container& container) const {
    const StepServices services(container);
    const Ptr<RepairableData> repairable = container.Resolve<IRepairableRemoteContainer>().GetData(_repairableData);
    const TaskInfo thing(Id(), repairable->HeaderText ? repairable->HeaderText->SetSimpleText() : "", repairable->Icon);
    const auto job = New<RepairJob>(repairable->ID, services);
    std::vector<Ptr<ISubtask>> price;
    for (const ResourceCapacity& part : repairable->Resources) {
        price.push_back(New<RepairResourceSubtask>(Id(), part, repairable->ID, services));
    }
    price.push_back(New<StationStartSubtask>(thing, job, services));
    return New<StationTask>(Id(), Info(), std::move(price), thing, job, services);
}

Ptr<ITask> ToolUpgradeTaskData::CreateTask(Container& container) const {
    const StepServices services(container);
    const Ptr<ToolData> tool = container.Resolve<IToolRemoteContainer>().GetData(_toolData);
    const TaskInfo thing(Id(), std::to_string(tool->Level), tool->Icon);
    const auto job = New<ToolUpgradeJob>(tool->Level, services);
    std::vector<Ptr<ISubtask>> price;
    for (const ResourceCapacity& part : tool->Resources()) {
        price.push_back(New<ResourceSubtask>(Id(), part, services));
    }
    price.push_back(New<StationStartSubtask>(thing, job, services));
    return New<StationTask>(Id(), Info(), std::move(price), thing, job, services);
}

}  // namespace game
