#pragma once

namespace game {

/// Runs actions after a delay of game time, each under a key: scheduling a key again replaces its action.
class DelayedTaskManager : public Object {
public:
    void ScheduleTask(std::string taskKey, float delaySeconds, Delegate<void()> action);
    void CancelTask(const std::string& taskKey);
    void CancelAllTasks();
    bool IsTaskPending(const std::string& taskKey) const { return _pendingTasks.contains(taskKey); }
    void Dispose() { CancelAllTasks(); }

private:
    Task<> Run(std::string taskKey, float delaySeconds, Delegate<void()> action, CancelToken token);

    std::map<std::string, CancelSource> _pendingTasks;
};

}  // namespace game
