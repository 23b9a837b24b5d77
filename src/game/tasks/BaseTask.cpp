#include "game/tasks/BaseTask.h"

#include <algorithm>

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
    Dispose();
    if (_currentProgress != _targetProgress) UpdateProgress(_targetProgress);
    _isCompleted = true;
    OnComplete(*this, isAutoComplete);
}

void BaseTask::UpdateProgress(int value) {
    _currentProgress = std::max(0, std::min(value, _targetProgress));
    OnProgress(*this);
}

}  // namespace game
