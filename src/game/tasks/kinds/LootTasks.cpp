/*
 * Turns designer data about breaking, hitting and picking up loot into staged tasks. A CreateTask
 * resolves the services and scene objects from the container, and the task's constructor arranges
 * subtasks into stages that the StagedTask base then runs. Stages are added in the order in which
 * they are to be played, so a detour to the workshop has to be added before the step it prepares
 * for. A lesson is an optional handler: a null one means no lesson, and the tasks test for that
 * before they use it.
 */
#include "game/tasks/kinds/LootTasks.h"

#include "game/config/GameConfig.h"
#include "game/economy/IMilestonesService.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/entities/tools/ToolConfig.h"
#include "game/entities/tools/ToolData.h"
#include "game/entities/weapons/IX2BoostService.h"
#include "game/guidance/ITutorialProvider.h"
#include "game/loot/ILootableSaveService.h"
#include "game/loot/LootableData.h"
#include "game/tasks/TaskEvents.h"
#include "game/tasks/objects/LootTaskObjects.h"
#include "game/tasks/steps/StationSubtasks.h"

namespace game {

DEFINE_REFLECTION(LootableDestroyTaskData, TaskData, _lootablesID, _enableTutorial, AS(_tutorialData, "Tutorial"))
REGISTER_TYPE(LootableDestroyTaskData);
DEFINE_REFLECTION(AreaLootableDestroyTaskData, TaskData, _lootableAreaID, _enableTutorial,
                  AS(_tutorialData, "Tutorial"))
REGISTER_TYPE(AreaLootableDestroyTaskData);
DEFINE_REFLECTION(LootableHitTaskData, TaskData, _lootables)
REGISTER_TYPE(LootableHitTaskData);
DEFINE_REFLECTION(PickupItemTaskData, TaskData, _pickupItemsID, _enableTutorial, AS(_tutorialData, "Tutorial"))
REGISTER_TYPE(PickupItemTaskData);

namespace {

// Gives null when the lesson is switched off, which the tasks take as having none. The tutorial
// provider is resolved only when it is needed.
Ptr<TutorialDismissHandler> LessonUntilHint(bool isEnabled, const BaseTutorialData& tutorial, Container& container) {
    if (!isEnabled) return {};
    return New<TaskHintRequestDismissHandler>(tutorial, container.Resolve<ITutorialProvider>());
}

}  // namespace

// Break

LootableDestroyTask::LootableDestroyTask(std::string id, TaskInfo info,
                                         const std::vector<Ref<LootableTaskObject>>& lootables,
                                         const Ref<PlayerCharacterController>& hero, const StepServices& services,
                                         Ptr<TutorialDismissHandler> lesson)
    : StagedTask(std::move(id), std::move(info)),
      _pointers(lootables.begin(), lootables.end()),
      _hero(hero),
      _lesson(std::move(lesson)) {
    // Built before the workshop stages although it is played after them: it is asked whether there
    // is anything left to do, and the last workshop stage needs it for its hint.
    const auto destroy = New<LootableDestroySubtask>(ID(), lootables, hero, services);
    // The tool has to suit the toughest of the things: levels 1, 3 and 2 ask for 3. Null entries
    // stand for things that are gone and are skipped, so a list that is empty or all null leaves
    // 0.
    int level = 0;
    for (const Ref<LootableTaskObject>& each : lootables) {
        if (each) level = std::max(level, each->Lootable()->Level());
    }
    // Nobody is sent to the workshop for things that are already broken. The tool stages have to
    // be added before the breaking itself, or they would come after it.
    if (!destroy->CanAutoComplete()) AddToolStages(level, services, destroy);
    AddStage({destroy});
    AddProgressWriter(destroy);
    // With a level 3 thing and a level 2 tool the breaking step isn't made the hint provider, as
    // she has to see to her tool first. This is decided once, when the task is built.
    if (services.ToolProgress->Level() >= level) SetHintProvider(Ref<ITaskHintProvider>(*destroy));
}

// Adds three stages that share one job: meet the tool's requirements, wait for the station, claim
// the result. If the config has no tool for the level, nothing is added and the task goes straight
// to the breaking.
void LootableDestroyTask::AddToolStages(int level, const StepServices& services, const Ptr<ISubtask>& next) {
    const Ptr<ToolData> tool = GameConfig::Instance->Tool->ToolLevelContainer.TryGetToolBy(level);
    if (!tool) return;
    const TaskInfo info(ID(), std::to_string(level), tool->Icon);
    const auto job = New<ToolUpgradeJob>(level, services);
    AddStage({New<ToolRequirementSubtask>(info, job, services)});
    AddStage({New<StationWaitSubtask>(info, job, services)});
    const auto claim = New<StationClaimSubtask>(info, job, services);
    // Claiming the tool leads her on by a Progress hint, not a Manual one. The callback keeps a
    // raw pointer, so the claim step doesn't own the step that follows it.
    claim->OnComplete.Add(Bind(next.Get(), [next = next.Get()] { next->Hint(TaskHintType::Progress); }));
    AddStage({claim});
}

// The base goes first, because its start may already complete the task, and then no blow is waited
// for. Without a lesson or a hero there is nothing to listen for either.
void LootableDestroyTask::Initialize() {
    StagedTask::Initialize();
    if (!_lesson || !_hero || IsCompleted()) return;
    _firstBlow.Add(_hero->Model().OnLootableHitAction, Bind(this, [this] {
                       // Cleared before the lesson starts, so that a second blow can't initialise
                       // it again.
                       _firstBlow.Clear();
                       _lesson->Initialize();
                   }));
}
// May run before any blow has landed, so the lesson has to bear a Dispose without an Initialize.
// The subscription goes first, or a late blow could start a lesson that is already disposed of.
void LootableDestroyTask::Dispose() {
    _firstBlow.Clear();
    if (_lesson) _lesson->Dispose();
    StagedTask::Dispose();
}

Ptr<ITask> LootableDestroyTaskData::CreateTask(Container& container) const {
    const StepServices services(container);
    std::vector<Ref<LootableTaskObject>> lootables;
    // The set drops ids that designers gave twice and sorts the rest: 7, 3, 7 becomes 3, 7.
    for (const unsigned id : std::set(_lootablesID.begin(), _lootablesID.end())) {
        const auto found = services.Objects->TryGetObject<LootableTaskObject>(std::to_string(id));
        // A thing that isn't in the scene is kept as a null entry if its saved health is 0, so
        // that it counts as broken. One that is neither in the scene nor saved as broken is left
        // out, since she could not reach it to finish the task.
        if (found || services.Lootables->TryGetHealth(id) == 0) lootables.push_back(found);
    }
    return New<LootableDestroyTask>(Id(), Info(), lootables, container.TryResolve<PlayerCharacterController>(),
                                    services, LessonUntilHint(_enableTutorial, _tutorialData, container));
}

// The lesson is made only if it is enabled, the milestone for the first use of the multiplier
// isn't reached and the boost isn't purchased. Otherwise it stays null and the task runs without
// it.
Ptr<ITask> AreaLootableDestroyTaskData::CreateTask(Container& container) const {
    const StepServices services(container);
    Ptr<TutorialDismissHandler> lesson;
    if (_enableTutorial && !container.Resolve<IMilestonesService>().IsReached(MultiplierMilestones::ToolFirstUsed)) {
        auto& boost = container.Resolve<IToolX2BoostService>();
        if (!boost.IsX2Purchased()) {
            lesson = New<ToolMultiplierDismissHandler>(_tutorialData, container.Resolve<ITutorialProvider>(), boost);
        }
    }
    // An area that can't be found gives an empty list, and with it a needed tool level of 0.
    const auto area = services.Objects->TryGetObject<AreaLootableTaskObject>(_lootableAreaID);
    return New<LootableDestroyTask>(Id(), Info(), area ? area->Lootables() : std::vector<Ref<LootableTaskObject>>(),
                                    container.TryResolve<PlayerCharacterController>(), services, std::move(lesson));
}

// Hit

LootableHitTask::LootableHitTask(std::string id, TaskInfo info, const std::vector<LootableHitData>& lootables,
                                 const Ref<PlayerCharacterController>& hero, const StepServices& services)
    : StagedTask(std::move(id), std::move(info)) {
    const auto hit = New<LootableHitSubtask>(ID(), lootables, hero, services);
    // The pointers come from the step, which has looked up the objects itself, so it has to be
    // built first.
    _pointers = hit->Pointers();
    AddStage({hit});
    AddProgressWriter(hit);
    SetHintProvider(Ref<ITaskHintProvider>(*hit));
}

Ptr<ITask> LootableHitTaskData::CreateTask(Container& container) const {
    return New<LootableHitTask>(Id(), Info(), _lootables, container.TryResolve<PlayerCharacterController>(),
                                StepServices(container));
}

// Pick up

PickupItemTask::PickupItemTask(std::string id, TaskInfo info, const std::vector<std::string>& items,
                               const StepServices& services, Ptr<TutorialDismissHandler> lesson)
    : StagedTask(std::move(id), std::move(info)), _lesson(std::move(lesson)) {
    // Three items give three steps in a single stage, each with its own progress writer. Ids given
    // twice aren't merged here, unlike those of the things to break.
    std::vector<Ptr<ISubtask>> steps;
    for (const std::string& item : items) steps.push_back(New<PickupItemSubtask>(ID(), item, services));
    AddStage(steps);
    for (const Ptr<ISubtask>& step : steps) AddProgressWriter(step);
}

void PickupItemTask::Initialize() {
    // Starts at once rather than at a first blow, and before the stages, so that it is already
    // there when they begin.
    if (_lesson) _lesson->Initialize();
    StagedTask::Initialize();
}
void PickupItemTask::Dispose() {
    if (_lesson) _lesson->Dispose();
    StagedTask::Dispose();
}

Ptr<ITask> PickupItemTaskData::CreateTask(Container& container) const {
    return New<PickupItemTask>(Id(), Info(), _pickupItemsID, StepServices(container),
                               LessonUntilHint(_enableTutorial, _tutorialData, container));
}

}  // namespace game
