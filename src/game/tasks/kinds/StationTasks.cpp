/*
 * Turns the settings for crafting, repairing and tool upgrades into tasks. Each of these
 * CreateTask methods builds a job, lists the steps that bring the resources, puts the paying step
 * last and hands it all to StationTask, which adds the waiting and the claiming. The thing's info,
 * the job and the services are shared by the steps. RepairPartTask stands apart: it has one stage,
 * which gathers some of the resources and spends them.
 */
#include "game/tasks/kinds/StationTasks.h"

#include "game/entities/tools/ToolData.h"
#include "game/entities/tools/ToolRemoteContainer.h"
#include "game/home/repairs/RepairableData.h"
#include "game/home/repairs/RepairableRemoteContainer.h"
#include "game/home/stations/craft/CraftData.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/tasks/steps/ResourceSubtask.h"

namespace game {

DEFINE_REFLECTION(CraftTaskData, TaskData, _craftData, _resourceCount, _enableTutorial, _tutorial)
REGISTER_TYPE(CraftTaskData);
DEFINE_REFLECTION(RepairTaskData, TaskData, _repairableData, _enableTutorial, _tutorial)
REGISTER_TYPE(RepairTaskData);
DEFINE_REFLECTION(RepairPartTaskData, TaskData, _repairableData, _parts)
REGISTER_TYPE(RepairPartTaskData);
DEFINE_REFLECTION(ToolUpgradeTaskData, TaskData, _toolData, _enableTutorial, _tutorial)
REGISTER_TYPE(ToolUpgradeTaskData);

StationTask::StationTask(std::string id, TaskInfo info, std::vector<Ptr<ISubtask>> price, const TaskInfo& thing,
                         const Ptr<const StationJob>& job, const StepServices& services, const StationLesson& lesson)
    : StagedTask(std::move(id), std::move(info)) {
    // One claim step serves three roles: last stage, progress writer and hint provider. It is
    // therefore made once and kept.
    const auto claim = New<StationClaimSubtask>(thing, job, services, lesson.ClaimTutorialID);
    // Auto-completion of this stage goes by its last subtask, so the paying step must close the
    // list. A resource step added after it would be taken for the payment.
    AddStage(std::move(price), TaskStageAutoCompleteType::LastSubtask);
    AddStage({New<StationWaitSubtask>(thing, job, services, lesson.WaitTutorialID)});
    AddStage({claim});
    AddProgressWriter(claim);
    SetHintProvider(Ref<ITaskHintProvider>(*claim));
}

Ptr<ITask> CraftTaskData::CreateTask(Container& container) const {
    const StepServices services(container);
    const CraftSwapRequest& recipe = _craftData->CraftSwapRequest();
    const TaskInfo product(Id(), recipe.ResourceOut.Data->Name, recipe.ResourceOut.Data->Icon);
    const auto job = New<CraftJob>(_craftData, _resourceCount, services);
    // A copy, since the recipe is shared data and must not be multiplied itself. With 5 units per
    // craft and a count of 3, the step asks for 15.
    ResourceCapacity input = recipe.ResourceIn;
    input.Capacity *= _resourceCount;
    // With the tutorial off, the start step gets no lesson and the claim id stays empty. The wait
    // id is left empty in both cases, so crafting has no lesson for the wait.
    const auto lesson = _enableTutorial ? std::optional(_tutorial) : std::nullopt;
    return New<StationTask>(Id(), Info(),
                            std::vector<Ptr<ISubtask>>{New<JobResourceSubtask>(Id(), input, job, services),
                                                       New<CraftStartSubtask>(product, lesson, job, services)},
                            product, job, services,
                            StationLesson{.ClaimTutorialID = lesson ? lesson->ClaimTutorialID : ""});
}

namespace {

// The header text may be absent, and the name is then empty. The icon is passed on as it is.
TaskInfo InfoOf(const RepairableData& repairable, const std::string& taskId) {
    return {taskId, repairable.HeaderText ? repairable.HeaderText->SimpleText() : "", repairable.Icon};
}

}  // namespace

Ptr<ITask> RepairTaskData::CreateTask(Container& container) const {
    const StepServices services(container);
    // Everything below reads the object returned by the container, not the serialized one, so
    // resources and ID come from the same source.
    const Ptr<RepairableData> repairable = container.Resolve<IRepairableRemoteContainer>().GetData(_repairableData);
    const TaskInfo thing = InfoOf(*repairable, Id());
    const RepairLesson lesson = _enableTutorial ? _tutorial : RepairLesson{"", "", ""};
    const auto job = New<RepairJob>(repairable->ID, services);
    std::vector<Ptr<ISubtask>> price;
    // One step for each resource, then the start step: three resources make a price of four steps.
    for (const ResourceCapacity& part : repairable->Resources) {
        price.push_back(New<RepairResourceSubtask>(Id(), part, repairable, services));
    }
    price.push_back(New<RepairStartSubtask>(thing, job, services, lesson));
    return New<StationTask>(Id(), Info(), std::move(price), thing, job, services,
                            StationLesson{lesson.WaitTutorialID, lesson.ClaimTutorialID});
}

RepairPartTask::RepairPartTask(std::string id, TaskInfo info, const std::vector<ResourceCapacity>& parts,
                               const Ptr<RepairableData>& repairable, const StepServices& services)
    : StagedTask(std::move(id), std::move(info)) {
    // All steps share a single stage, with the spending step at the end. There is no job, wait or
    // claim here, as the repair itself isn't started.
    std::vector<Ptr<ISubtask>> steps;
    for (const ResourceCapacity& part : parts) {
        // Uses ID() because the id parameter has already been moved into the base.
        steps.push_back(New<RepairResourceSubtask>(ID(), part, repairable, services));
    }
    // Gets the same list of parts that the resource steps were made from, so what is gathered is
    // what is spent.
    const auto spend = New<RepairSpendSubtask>(ID(), parts, repairable, services);
    steps.push_back(spend);
    AddStage(std::move(steps));
    AddProgressWriter(spend);
    SetHintProvider(Ref<ITaskHintProvider>(*spend));
}

Ptr<ITask> RepairPartTaskData::CreateTask(Container& container) const {
    // Passes the configured parts and not the repairable's full resource list, which is what makes
    // the payment partial.
    return New<RepairPartTask>(Id(), Info(), _parts,
                               container.Resolve<IRepairableRemoteContainer>().GetData(_repairableData),
                               StepServices(container));
}

Ptr<ITask> ToolUpgradeTaskData::CreateTask(Container& container) const {
    const StepServices services(container);
    const Ptr<ToolData> tool = container.Resolve<IToolRemoteContainer>().GetData(_toolData);
    // The level stands in for the name, so a tool of level 4 is shown as "4".
    const TaskInfo thing(Id(), std::to_string(tool->Level), tool->Icon);
    const auto job = New<ToolUpgradeJob>(tool->Level, services);
    std::vector<Ptr<ISubtask>> price;
    for (const ResourceCapacity& part : tool->Resources()) {
        price.push_back(New<JobResourceSubtask>(Id(), part, job, services));
    }
    // The empty strings are spelled out because a default ToolUpgradeLesson carries real tutorial
    // ids, which would switch the lesson on.
    const ToolUpgradeLesson lesson = _enableTutorial ? _tutorial : ToolUpgradeLesson{"", "", ""};
    price.push_back(New<StationStartSubtask>(thing, job, services, lesson.StartTutorialID));
    return New<StationTask>(Id(), Info(), std::move(price), thing, job, services,
                            StationLesson{lesson.WaitTutorialID, lesson.ClaimTutorialID});
}

}  // namespace game
