/*
 * Runs a task's life: Start either completes it at once or initializes it. Progress alone doesn't
 * complete it; that takes a call to Complete.
 */
#include "game/tasks/BaseTask.h"

#include "game/tasks/ISceneTaskObject.h"
#include "game/tasks/TaskEvents.h"

namespace game {

void BaseTask::Start() {
    const bool isAutoComplete = CanAutoComplete();
    OnStart(*this, isAutoComplete);
    if (isAutoComplete) {
        Complete(true);
    } else {
        Initialize();
    }
}

void BaseTask::Complete(bool isAutoComplete) {
    // Letting go first keeps the task from hearing anything that the events below set off.
    Dispose();
    if (_currentProgress != _targetProgress) UpdateProgress(_targetProgress);
    _isCompleted = true;
    OnComplete(*this, isAutoComplete);
}

void BaseTask::RequestHint(TaskHintType type, const Ref<ISceneTaskObject>& taskObject) const {
    if (taskObject) EventHolder<HintRequest>::CallEvent({_id, type, taskObject});
}

void BaseTask::UpdateProgress(int value) {
    _currentProgress = std::max(0, std::min(value, _targetProgress));
    OnProgress(*this);
}

}  // namespace game
