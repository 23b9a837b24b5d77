/*
 * Runs the tasks of one location in turn. Setup finds the location's pool, ChooseTask picks a task
 * from the saved progress, and StartLater waits some frames before StartTask creates and starts
 * it. When the task completes, HandleComplete saves it, tells the listeners and chooses again.
 * Listeners may call Teardown or Setup in the middle of this, so the code holds its own pointers
 * to the task and checks a cancel token before it goes on.
 */
#include "game/tasks/TaskProgressHandler.h"

#include "game/tasks/TaskData.h"
#include "game/tasks/TaskLocationsConfig.h"
#include "game/tasks/TaskPool.h"
#include "game/tasks/TaskSaveHandler.h"

namespace game {

namespace {

constexpr int FramesBeforeFirstTask = 3;  // the scene has settled then

/// The place after the last completed task that the chain still has, and after those there that were done before it.
int NextIndex(const TaskPool& pool, const TaskSaveHandler& saves) {
    int index = 0;
    for (const std::string& taskId : saves.GetCompletedTasks(pool.ID())) {
        // The last known id in the saved order decides, not the highest position. In a chain a, b,
        // c, d with b, a saved, b gives 2 and then a gives 1; the loop below passes b, which is
        // done, and stops at 2 for c.
        if (const int known = pool.GetTaskIndex(taskId); known >= 0) index = known + 1;
    }
    for (; pool.IsValidTaskIndex(index); ++index) {
        const Ptr<TaskData> task = pool.GetTaskData(index);
        if (!task || !saves.IsTaskCompleted(task->Id())) break;
    }
    return index;
}

}  // namespace

void TaskProgressHandler::Setup(std::string locationId, Ref<ITaskFactory> taskFactory) {
    Teardown();
    _locationId = std::move(locationId);
    _taskFactory = std::move(taskFactory);
    _taskPool = _locationsConfig->GetTaskPool(_locationId);
    if (!_taskPool) {
        throw std::runtime_error("[TaskProgressHandler] No TaskPool found for locationID='" + _locationId +
                                 "'. Ensure this Id is registered in TaskLocationsConfig and CurrentScene is saved "
                                 "correctly before entering gameplay.");
    }
    StartLater(ChooseTask().Data, FramesBeforeFirstTask, _start.Renew()).Forget();
}

void TaskProgressHandler::Teardown() {
    _start.Cancel();
    _currentData = nullptr;
    if (const Ptr<ITask> task = std::exchange(_currentTask, nullptr)) {
        task->OnStart.Clear();
        task->OnComplete.Clear();
        task->Dispose();
    }
}

TaskProgressHandler::Choice TaskProgressHandler::ChooseTask() {
    std::vector<Ptr<TaskPool>> visited{_taskPool};
    int index = NextIndex(*_taskPool, _saveHandler);
    while (!_taskPool->IsValidTaskIndex(index)) {
        const Ptr<TaskPool>& next = _taskPool->ContinuationPool();
        // Pools may continue each other in a circle; the visited list ends the walk once a pool
        // comes up again.
        if (!next || std::ranges::find(visited, next) != visited.end()) break;
        visited.push_back(next);
        // The field itself moves on, since HandleComplete saves a task under the ID of this pool.
        _taskPool = visited.back();
        index = NextIndex(*_taskPool, _saveHandler);
    }
    // Also empty for an empty slot within the chain, where the fallback task steps in.
    const Ptr<TaskData> next = _taskPool->GetTaskData(index);
    const Ptr<TaskData> task = next ? next : _taskPool->GetFallbackTaskData();
    if (!task) return {};
    if (task->IsValidForLocation(_locationId)) return {task, next != nullptr};
    return {LeadToLocationOf(*task)};
}

Ptr<TaskData> TaskProgressHandler::LeadToLocationOf(const TaskData& task) const {
    const Ptr<TaskLocationData> here = _locationsConfig->GetLocationData(_locationId);
    const Ptr<TaskLocationData>& there = task.SpecifiedLocations().front();
    return here && there ? _locationsConfig->GetTransitionData(here, there) : nullptr;
}

Task<> TaskProgressHandler::StartLater(Ptr<TaskData> taskData, int frames, CancelToken token) {
    co_await Frames(frames).With(token);
    StartTask(taskData);
}

void TaskProgressHandler::StartTask(const Ptr<TaskData>& taskData) {
    _currentTask = nullptr;
    _currentData = taskData;
    if (!taskData || !_taskFactory) return;
    _currentTask = _taskFactory->CreateTask(*taskData);
    if (!_currentTask) return Log::Error("The task '" + taskData->Id() + "' can't be played");
    _currentTask->OnStart.Add(Bind(this, [this](ITask& task, bool isAutoComplete) {
        // Asked before SaveBegun, which would make the task count as begun. An unseen task isn't
        // saved as begun, so HandleComplete judges it the same way and owes no reward for it.
        const bool isUnseen = IsUnseen(task, isAutoComplete);
        if (!isUnseen) _saveHandler.SaveBegun(task.ID());
        OnTaskStart(task, isUnseen);
    }));
    _currentTask->OnComplete.Add(Bind<&TaskProgressHandler::HandleComplete>(this));
    const Ptr<ITask> kept = _currentTask;  // whoever hears of it may leave the scene at once
    kept->Start();
}

bool TaskProgressHandler::IsUnseen(const ITask& task, bool isAutoComplete) const {
    return isAutoComplete && !_saveHandler.HasBegun(task.ID());
}

void TaskProgressHandler::HandleComplete(ITask& task, bool isAutoComplete) {
    task.OnStart.Clear();
    task.OnComplete.Clear();
    // Teardown drops _currentTask, so this keeps the task alive while listeners still use it.
    const Ptr<ITask> kept = _currentTask;
    const Ptr<TaskData> completed = _currentData;
    const bool isUnseen = IsUnseen(task, isAutoComplete);
    _saveHandler.SaveTask(_taskPool->ID(), task.ID(), !isUnseen && completed->HasReward());
    // Taken before listeners are told, so that a Teardown by one of them shows in it.
    const CancelToken token = _start.Renew();
    OnTaskComplete(task, isUnseen);
    if (token.IsCanceled()) return;  // somebody left the scene

    const Choice next = ChooseTask();
    // A stopgap that ends by itself would do so in every frame from now on.
    if (isAutoComplete && !next.IsNext && next.Data == completed) return;
    // The wait of a frame lets this call return first, so tasks that complete as they start don't
    // nest.
    StartLater(next.Data, 1, token).Forget();
}

}  // namespace game
