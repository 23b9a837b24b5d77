/*
 * Completes after a set time, measured by a named timer in the timer service. Initialize picks up
 * or starts the timer, its callback completes the task, Complete removes it from the service, and
 * Dispose only detaches the callback.
 */
#include "game/tasks/kinds/TimedTask.h"

#include "game/economy/timers/ITimerService.h"

namespace game {

DEFINE_REFLECTION(TimedTaskData, TaskData, _durationSeconds)
REGISTER_TYPE(TimedTaskData);

TimedTask::TimedTask(std::string id, TaskInfo info, ITimerService& timerService, TimeSpan duration)
    : BaseTask(std::move(id), std::move(info)),
      _timerService(timerService),
      _duration(duration),
      _timerId("TimedTask_" + ID()) {}

// A missing timer means that the wait hasn't begun, so the answer is false.
bool TimedTask::CanAutoComplete() {
    const Ptr<ITimer> timer = _timerService.TryGetTimer(_timerId);
    return timer && timer->IsCompleted();
}

void TimedTask::Initialize() {
    _timer = _timerService.TryGetTimer(_timerId);
    // A timer already running under this id is kept, so starting the task again doesn't restart
    // the wait.
    if (!_timer) _timer = _timerService.StartTimer(_timerId, _duration);
    const Ptr<ITimer> timer = _timer;  // one that is over calls back at once, and Dispose lets go of it
    timer->AddCallback(Bind<&TimedTask::HandleTimerCompleted>(this));
}

void TimedTask::Complete(bool isAutoComplete) {
    if (const Ptr<ITimer> timer = _timerService.TryGetTimer(_timerId)) _timerService.RemoveTimer(timer);
    BaseTask::Complete(isAutoComplete);
}

void TimedTask::Dispose() {
    // The exchange empties _timer first, so a second Dispose finds nothing to do.
    if (const Ptr<ITimer> timer = std::exchange(_timer, nullptr)) {
        timer->RemoveCallback(Bind<&TimedTask::HandleTimerCompleted>(this));
    }
}

Ptr<ITask> TimedTaskData::CreateTask(Container& container) const {
    return New<TimedTask>(Id(), Info(), container.Resolve<ITimerService>(), TimeSpan::FromSeconds(_durationSeconds));
}

}  // namespace game
