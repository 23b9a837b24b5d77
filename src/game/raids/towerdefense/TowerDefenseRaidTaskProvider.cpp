/*
 * Plays a raid's chain of tasks one at a time. Initialize loads the chain and waits for the scene;
 * GoOn then looks up the first task that the visit's save doesn't mark as done, creates it and
 * starts it. HandleComplete marks the task, saves, tells the listeners and has GoOn called again.
 * The chain ends in OnAllTasksCompleted, or in OnStuck if it can't be played. Stop cancels the
 * pending step and lets go of the current task.
 */
#include "game/raids/towerdefense/TowerDefenseRaidTaskProvider.h"

#include "game/core/SceneMessages.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/messaging/IMessagingService.h"
#include "game/publisher/PublisherLink.h"
#include "game/raids/towerdefense/ITowerDefenseRaidInfoResolver.h"
#include "game/raids/towerdefense/TowerDefenseRaidInfo.h"
#include "game/raids/towerdefense/TowerDefenseRaidSaveHandler.h"
#include "game/tasks/ITask.h"
#include "game/tasks/LevelTaskProvider.h"
#include "game/tasks/TaskData.h"
#include "game/tasks/TaskEvents.h"
#include "game/tasks/TaskPool.h"
#include "game/tasks/TaskSaveHandler.h"
#include "game/tasks/hints/TaskAutoHintHelper.h"
#include "game/tasks/hints/TaskHintHandler.h"

namespace game {

TowerDefenseRaidTaskProvider::TowerDefenseRaidTaskProvider(Services services) : _services(std::move(services)) {
    const TaskDatabase& tasks = _services.HomeTasks.Database();
    _autoHints = New<TaskAutoHintHelper>(*this, tasks, _services.Messages);
    _hints = New<TaskHintHandler>(*this, tasks, _services.Waypoints, _services.Messages);
    _hints->SetPlayer(_services.Player);
}

TowerDefenseRaidTaskProvider::~TowerDefenseRaidTaskProvider() { LetGoOfTask(); }

void TowerDefenseRaidTaskProvider::Initialize(const TowerDefenseRaidInfo& raid) {
    _raidId = raid.RaidId;
    _tasks = Assets::Load<TaskPool>(raid.RaidTaskPool);
    // An empty chain has to be caught here: in GoOn, 0 finished tasks would equal a count of 0 and
    // pass for a completed raid.
    if (!_tasks || _tasks->TasksCount() == 0) {
        Log::Error("The raid " + _raidId + " has no tasks in '" + raid.RaidTaskPool + "', and would never end");
        return OnStuck();
    }
    // Needs at least one resolved raid, since front() on an empty list is undefined.
    _isFirstRaid = _services.Raids.OrderedRaidInfos().front()->RaidId == _raidId;
    _sceneLoaded.Hear<SceneLoadedMessage>(_services.Messages, Bind(this, [this] {
                                              // Makes this a one-time start, so that a later scene
                                              // message can't call GoOn in the middle of a task.
                                              _sceneLoaded.Clear();
                                              GoOn();
                                          }));
}

void TowerDefenseRaidTaskProvider::Stop() {
    _sceneLoaded.Clear();
    // HandleComplete may have scheduled the next task already, and it would start after the stop.
    _next.Cancel();
    LetGoOfTask();
    _services.Waypoints.ReleaseAll();
}

void TowerDefenseRaidTaskProvider::LetGoOfTask() {
    // The field is emptied first, so a call that comes back here during Dispose finds nothing to
    // do. The handlers go before Dispose, so nothing it raises reaches this provider.
    const Ptr<ITask> task = std::exchange(_currentTask, nullptr);
    if (!task) return;
    task->OnStart.Clear();
    task->OnComplete.Clear();
    task->Dispose();
}

void TowerDefenseRaidTaskProvider::GoOn() {
    LetGoOfTask();
    // Counts from 0 each time and relies on the save, so a resumed visit finds its place. With
    // tasks 0 and 1 done, 2 is next, even if 3 is marked as well.
    int next = 0;
    while (IsDone(next)) ++next;
    if (next == _tasks->TasksCount()) return OnAllTasksCompleted();
    const Ptr<TaskData> data = _tasks->GetTaskData(next);
    _currentTask = data ? _services.Factory.CreateTask(*data) : nullptr;
    if (!_currentTask) {
        Log::Error(Format("Task {0} of the raid {1} can't be played, so the raid would never end", next, _raidId));
        return OnStuck();
    }
    // Both handlers are added before Start, because a task may report its start or even its
    // completion during that call.
    _currentTask->OnStart.Add(Bind<&TowerDefenseRaidTaskProvider::HandleStart>(this));
    _currentTask->OnComplete.Add(Bind<&TowerDefenseRaidTaskProvider::HandleComplete>(this));
    const Ptr<ITask> kept = _currentTask;  // whoever hears of it may end the visit
    kept->Start();
}

bool TowerDefenseRaidTaskProvider::IsDone(int index) const {
    // GoOn relies on the null past the end: with 3 of 3 tasks done it asks for index 3, and the
    // false stops its count there.
    const Ptr<TaskData> task = _tasks->GetTaskData(index);
    return task && _services.Save->IsTaskCompleted(task->Id());
}

void TowerDefenseRaidTaskProvider::HandleStart(ITask& task, bool isAutoComplete) {
    OnTaskStart.RaiseGuarded(task, isAutoComplete);
    if (!IsQuestStep(task)) return;
    // Kept for the completion event. A step that starts at 7 raises the global index to 8 when it
    // ends, and both events still report 7.
    _levelEventTaskIndex = _services.GlobalSave.GlobalTaskIndex();
    PublisherLink::StartTaskEvent(_levelEventTaskIndex, AnalyticsContext(task));
}

void TowerDefenseRaidTaskProvider::HandleComplete(ITask& task, bool isAutoComplete) {
    // Scheduled before the listeners hear of it, so that one who calls Stop cancels it too. GoOn
    // disposes the task, so it must not run inside the task's own completion. The unscaled clock
    // doesn't depend on the game's time scale.
    _next = After(0, Bind<&TowerDefenseRaidTaskProvider::GoOn>(this), ClockKind::Unscaled);
    _services.Save->TryMarkTaskCompleted(task.ID());
    _services.Save->Save();
    // Has to be asked before RecordTaskGlobally, after which the task would count as done and no
    // longer be a quest step.
    if (IsQuestStep(task)) {
        _services.GlobalSave.IncrementGlobalIndex();
        PublisherLink::CompleteTaskEvent(_levelEventTaskIndex, AnalyticsContext(task));
    }
    _services.GlobalSave.RecordTaskGlobally(_raidId, task.ID());
    _completeActions.Invoke(task.ID());
    OnTaskComplete.RaiseGuarded(task, isAutoComplete);
    OnTaskIndexUpdate.RaiseGuarded();
    OnTaskIndexUpdateTo.RaiseGuarded(GlobalTaskIndex());
}

bool TowerDefenseRaidTaskProvider::IsQuestStep(const ITask& task) const {
    // In a replay of the first raid its tasks are already in the global save, so they move no
    // index and send no events.
    return _isFirstRaid && !_services.GlobalSave.IsTaskCompleted(task.ID());
}

std::string TowerDefenseRaidTaskProvider::AnalyticsContext(const ITask& task) const {
    return "RaidId:" + _raidId + ", TaskId:" + task.ID() + ", Description:" + task.Info().Description();
}

int TowerDefenseRaidTaskProvider::GlobalTaskIndex() const { return _services.GlobalSave.GlobalTaskIndex(); }
int TowerDefenseRaidTaskProvider::CompletedStepCount() const {
    return static_cast<int>(_services.Save->Data().CompletedTaskIds.size());
}

bool TowerDefenseRaidTaskProvider::IsTaskCompleted(std::string_view taskId) const {
    // Tasks of this raid are judged by the running visit, so one finished in an earlier visit is
    // open again. Others, and all of them before the chain is loaded, are judged by the global
    // save.
    const bool isOfThisRaid = _tasks && _tasks->GetTaskIndex(taskId) >= 0;
    return isOfThisRaid ? _services.Save->IsTaskCompleted(taskId) : _services.GlobalSave.IsTaskCompleted(taskId);
}

void TowerDefenseRaidTaskProvider::HintCurrentTask() {
    if (_currentTask) _currentTask->Hint(TaskHintType::Manual);
}
void TowerDefenseRaidTaskProvider::ForceCompleteCurrentTask() {
    // The local pointer keeps the task alive while Complete runs, as a listener may call Stop and
    // empty _currentTask.
    if (const Ptr<ITask> task = _currentTask) task->Complete(true);
}

}  // namespace game
