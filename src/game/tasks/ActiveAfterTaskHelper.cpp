/*
 * Calls back once a given task is completed, or at once if it is already. Init hands Activate to
 * the task provider, and Activate raises the event that holds the callback.
 */
#include "game/tasks/ActiveAfterTaskHelper.h"

#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskData.h"

namespace game {

DEFINE_REFLECTION(ActiveAfterTaskHelper, NoBase, _activeAfterTask)

void ActiveAfterTaskHelper::Init(ITaskProvider& taskProvider, Delegate<void()> onActivatedByTask) {
    if (!_activeAfterTask) return Log::Error("No ActiveAfterTask assigned in ActiveAfterTaskHelper");
    // Comes before the check, since IsActive answers false without a provider.
    _taskProvider = &taskProvider;
    if (IsActive()) return onActivatedByTask();
    _onActivated.Add(std::move(onActivatedByTask));
    taskProvider.AddOnTaskCompleteAction(_activeAfterTask->Id(), Bind<&ActiveAfterTaskHelper::Activate>(this), true);
}

bool ActiveAfterTaskHelper::IsActive() const {
    return _activeAfterTask && _taskProvider && _taskProvider->IsTaskCompleted(_activeAfterTask->Id());
}

void ActiveAfterTaskHelper::Activate() { _onActivated(); }

void ActiveAfterTaskHelper::Dispose() {
    // The provider is set only after Init has found a task, so the id below can be read.
    if (!_taskProvider) return;
    _taskProvider->RemoveOnTaskCompleteAction(_activeAfterTask->Id(), Bind<&ActiveAfterTaskHelper::Activate>(this));
}

}  // namespace game
