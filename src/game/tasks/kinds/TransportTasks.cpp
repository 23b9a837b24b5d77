/*
 * Builds the transport's tasks and measures their progress. The steps read the transport's state
 * again at each event instead of adding up events, so a missed or repeated event can't make the
 * count drift. An upgrade is counted in steps within one level, while a breakthrough uses the
 * level itself as progress. CreateTask wraps the upgrade in a single step or, with the tutorial
 * on, in three stages that share one lesson.
 */
#include "game/tasks/kinds/TransportTasks.h"

#include "game/home/stations/ITransportService.h"
#include "game/tasks/ITaskObjectsRegistry.h"
#include "game/tasks/SingleStepTask.h"
#include "game/tasks/kinds/TransportLesson.h"
#include "game/tasks/objects/UITaskPointerObject.h"
#include "game/tasks/steps/ResourceSubtask.h"
#include "game/tasks/steps/WaitFeatureUnlockSubtask.h"

namespace game {

DEFINE_REFLECTION(TransportUpgradeTaskData, TaskData, _upgradeCategory, _taskTransportLevel, _targetUpgradeLevel,
                  _enableTutorial, AS(_tutorialData, "Tutorial"))
REGISTER_TYPE(TransportUpgradeTaskData);
DEFINE_REFLECTION(TransportBreakthroughTaskData, TaskData, _targetTransportLevel)
REGISTER_TYPE(TransportBreakthroughTaskData);

void TransportSubtask::Hint(TaskHintType type) {
    // Looked up at each hint and not kept, so a button that registers after this step was made is
    // found too.
    RequestHint(type, _objects.TryGetObject<UITaskPointerObject>("transport_button_task_object_id"));
}

// Steps of a level

TransportUpgradeSubtask::TransportUpgradeSubtask(TaskInfo info, const Goal& goal, ITransportService& transport,
                                                 ITaskObjectsRegistry& objects)
    : TransportSubtask(std::move(info), std::max(1, goal.Steps), transport, objects), goal(goal) {
    // Gives the step a true count from the start, before Initialize has run.
    SetInitialProgress(CountSteps());
}

int TransportUpgradeSubtask::CountSteps() const {
    // The level is compared first, because step progress is known for the current level alone. For
    // level 3 with 4 steps, a transport at level 4 counts as 4 and one at level 2 as 0. At level 3
    // itself the category's own progress is taken.
    const int ahead = transport.TransportLevel() - std::max(1, goal.Level);
    if (ahead != 0) return ahead > 0 ? TargetProgress() : 0;
    return transport.GetCurrentLevelStepProgress(goal.Category);
}

void TransportUpgradeSubtask::Initialize() {
    // Counted again, since the transport may have been upgraded between construction and this
    // call.
    SetInitialProgress(CountSteps());
    Heard.Add(transport.OnStatsChanged, Bind(this, [this] { UpdateProgress(CountSteps()); }));
}

// Levels

TransportBreakthroughSubtask::TransportBreakthroughSubtask(const std::string& taskId, int targetLevel,
                                                           ITransportService& transport, ITaskObjectsRegistry& objects)
    : TransportSubtask(taskId, std::max(2, targetLevel), transport, objects) {
    SetInitialProgress(transport.TransportLevel());
}

// The target is a level of at least 2, so a configured 1 asks for level 2.
bool TransportBreakthroughSubtask::CanAutoComplete() { return transport.TransportLevel() >= TargetProgress(); }

void TransportBreakthroughSubtask::Initialize() {
    // Progress is the level reached: with target 4 and a transport at level 3 it stands at 3 of 4.
    SetInitialProgress(transport.TransportLevel());
    Heard.Add(transport.OnBreakthroughPerformed, Bind(this, [this] { UpdateProgress(transport.TransportLevel()); }));
}

// Tasks

namespace {

/// What the step costs is gathered first. The hand then leads into the panel, to the card, and out again.
class TransportUpgradeTutorialTask final : public StagedTask {
public:
    TransportUpgradeTutorialTask(std::string id, TaskInfo info, const TransportUpgradeSubtask::Goal& goal,
                                 const TransportUpgradeTutorialData& tutorial, Container& container)
        : StagedTask(std::move(id), std::move(info)) {
        auto& transport = container.Resolve<ITransportService>();
        // Both the upgrade step and the closing step get this one, so that they move the same
        // hand.
        const auto lesson = New<TransportLesson>(tutorial, container);
        // Kept in a variable because it is needed twice: as a step of the second stage and as the
        // source of the task's progress.
        const auto upgrade = New<TransportUpgradeTutorialSubtask>(Info(), goal, transport,
                                                                  container.Resolve<ITaskObjectsRegistry>(), lesson);
        AddStage({New<WaitFeatureUnlockSubtask>(ID(), container.Resolve<IFeatureUnlockPresenter>())});
        std::vector<Ptr<ISubtask>> steps;
        // Without a cost for the next upgrade there is nothing to gather, and the stage consists
        // of the upgrade alone. The cost is read once, when the task is created.
        if (const auto cost = transport.TryGetCategoryUpgradeCost(goal.Category)) {
            steps.push_back(New<ResourceSubtask>(ID(), *cost, StepServices(container)));
        }
        // Has to stay last in the list, because the stage's auto-completion goes by its last
        // subtask. Resources already spent on the upgrade then don't hold the stage up.
        steps.push_back(upgrade);
        AddStage(std::move(steps), TaskStageAutoCompleteType::LastSubtask);
        AddStage({New<TransportClosePanelTutorialSubtask>(ID(), lesson)});
        AddProgressWriter(upgrade);
    }
};

}  // namespace

Ptr<ITask> TransportUpgradeTaskData::CreateTask(Container& container) const {
    // The target upgrade level is passed as a number of steps within the transport level, not as a
    // level of the transport.
    const TransportUpgradeSubtask::Goal goal{_upgradeCategory, _taskTransportLevel, _targetUpgradeLevel};
    if (_enableTutorial) {
        return New<TransportUpgradeTutorialTask>(Id(), Info(), goal, _tutorialData, container);
    }
    return New<SingleStepTask>(Id(), Info(),
                               New<TransportUpgradeSubtask>(Info(), goal, container.Resolve<ITransportService>(),
                                                            container.Resolve<ITaskObjectsRegistry>()));
}

Ptr<ITask> TransportBreakthroughTaskData::CreateTask(Container& container) const {
    return New<SingleStepTask>(
        Id(), Info(),
        New<TransportBreakthroughSubtask>(Id(), _targetTransportLevel, container.Resolve<ITransportService>(),
                                          container.Resolve<ITaskObjectsRegistry>()));
}

}  // namespace game
