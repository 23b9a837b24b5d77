/*
 * Keeps one timer that gives a hint for the current task some time after a task began. A start
 * sets it, while an end, a hint of another type or the unloading of the scene cancels it. The hint
 * itself goes through the task.
 */
#include "game/tasks/hints/TaskAutoHintHelper.h"

#include "game/core/SceneMessages.h"
#include "game/messaging/IMessagingService.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskData.h"
#include "game/tasks/TaskDatabase.h"
#include "game/tasks/TaskEvents.h"

namespace game {

namespace {
constexpr float FirstTaskHintDelay = 1.5f;
}

TaskAutoHintHelper::TaskAutoHintHelper(ITaskProvider& taskProvider, const TaskDatabase& taskDatabase,
                                       IMessagingService& messagingService)
    : _taskProvider(taskProvider), _taskDatabase(taskDatabase) {
    _requests.Add(taskProvider.OnTaskStart, Bind<&TaskAutoHintHelper::HandleTaskStart>(this));
    _requests.Add(taskProvider.OnTaskComplete, Bind<&TaskAutoHintHelper::HandleTaskComplete>(this));
    _requests.Hear<HintRequest>(Bind<&TaskAutoHintHelper::HandleRequest>(this));
    messagingService.Subscribe<SceneUnloadingMessage>(Bind(this, [this] { _delayedHint.Cancel(); }),
                                                      SubscriptionType::Permanent);
}

void TaskAutoHintHelper::HandleTaskStart(ITask& task, bool isUnseen) {
    // An unseen start doesn't use up _isFirstTask, so the first task she really sees still gets
    // its early hint.
    if (isUnseen) return;
    // The first task needs no entry in the database, and its AutoHintEnabled isn't asked.
    if (std::exchange(_isFirstTask, false)) return Schedule(FirstTaskHintDelay, true);
    const TaskData* data = _taskDatabase.GetTaskData(task.ID());
    if (!data) {
        return Log::Error("[TaskAutoHintHelper] TaskData not found for task id='" + task.ID() +
                          "'. AutoHint skipped. Check TaskDatabase mapping / TaskData.Id.");
    }
    if (data->AutoHintEnabled()) Schedule(data->AutoHintDelay(), false);
}

void TaskAutoHintHelper::Schedule(float delay, bool isFirst) {
    // A new start replaces the hint that was due, so at most one is waiting.
    _delayedHint.Cancel();
    _delayedHint = After(delay, Bind(this, [this, isFirst] {
                             // Asked when the time is up, so the hint is about the task that is
                             // current then; without one nothing happens.
                             ITask* task = _taskProvider.CurrentTask();
                             if (task) task->Hint(isFirst ? TaskHintType::Start : TaskHintType::Auto);
                         }));
}

void TaskAutoHintHelper::HandleTaskComplete(ITask&, bool isUnseen) {
    if (!isUnseen) _delayedHint.Cancel();
}
void TaskAutoHintHelper::HandleRequest(const HintRequest& request) {
    // A manual hint after one second, say, makes one that was due after three needless. Automatic
    // hints leave the timer alone.
    if (request.HintType != TaskHintType::Auto) _delayedHint.Cancel();
}

}  // namespace game
