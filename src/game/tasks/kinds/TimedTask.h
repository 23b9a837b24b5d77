#pragma once

#include "game/tasks/BaseTask.h"
#include "game/tasks/TaskData.h"

namespace game {

/// A pause between tasks. It goes on while the game is closed.
class TimedTask final : public BaseTask {
public:
    TimedTask(std::string id, TaskInfo info, ITimerService& timerService, TimeSpan duration);
    void Hint(TaskHintType) override {}
    /// The timer goes with every end: a next run of the task waits anew.
    void Complete(bool isAutoComplete) override;
    void Dispose() override;

private:
    bool CanAutoComplete() override;
    void Initialize() override;
    void HandleTimerCompleted() { Complete(false); }

    ITimerService& _timerService;
    TimeSpan _duration;
    std::string _timerId;
    Ptr<ITimer> _timer;
};

class TimedTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    int _durationSeconds = 60;
    DECLARE_REFLECTION(TimedTaskData, TaskData)
};

}  // namespace game
