/*
 * Each pending key owns a cancel source, and a detached Run waits on its token. An entry leaves
 * the map before its source is cancelled or its action runs.
 */
#include "game/core/DelayedTaskManager.h"

namespace game {

void DelayedTaskManager::ScheduleTask(std::string taskKey, float delaySeconds, Delegate<void()> action) {
    CancelTask(taskKey);
    // Taken before the next line moves the key away. CancelTask has removed any old entry, so this
    // source is new.
    const CancelToken token = _pendingTasks[taskKey].Token();
    Run(std::move(taskKey), delaySeconds, std::move(action), token).Forget();
}

void DelayedTaskManager::CancelTask(const std::string& taskKey) {
    auto task = _pendingTasks.extract(taskKey);
    if (task) task.mapped().Cancel();
}

void DelayedTaskManager::CancelAllTasks() {
    auto tasks = std::exchange(_pendingTasks, {});
    for (auto& [key, source] : tasks) source.Cancel();
}

Task<> DelayedTaskManager::Run(std::string taskKey, float delaySeconds, Delegate<void()> action, CancelToken token) {
    // A cancelled run leaves the map alone, since the key may already belong to its successor.
    if (!co_await Seconds(delaySeconds).With(token).Quiet()) {
        Log::Info("Task with key " + taskKey + " was cancelled");
        co_return;
    }
    _pendingTasks.erase(taskKey);  // before the action, which may schedule the key again
    try {
        action();
    } catch (const std::exception& exception) {
        Log::Error("Error executing delayed task with key " + taskKey + ": " + exception.what());
    }
}

}  // namespace game
