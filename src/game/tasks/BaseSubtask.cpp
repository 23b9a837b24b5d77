/*
 * Carries a step from its start through progress to completion, and adds a kind whose count is
 * saved. Start initializes first, then completes or reports restored progress; later changes go
 * through UpdateProgress, which leads to Complete at the target.
 */
#include "game/tasks/BaseSubtask.h"

#include "game/tasks/ISceneTaskObject.h"
#include "game/tasks/TaskEvents.h"

namespace game {

void BaseSubtask::Start() {
    Initialize();
    OnStart(*this);
    if (CanAutoComplete()) return Complete();
    if (_currentProgress >= 1) OnProgress(*this);
}

void BaseSubtask::RequestHint(TaskHintType type, const Ref<ISceneTaskObject>& taskObject) const {
    if (taskObject) EventHolder<HintRequest>::CallEvent({TaskID(), type, taskObject});
}

// A target can be 0: what is asked for is there from the start.
void BaseSubtask::SetInitialProgress(int value) { _currentProgress = std::max(0, std::min(value, _targetProgress)); }

void BaseSubtask::UpdateProgress(int value) {
    SetInitialProgress(value);
    OnProgress(*this);
    CheckComplete();
}

void BaseSubtask::CheckComplete() {
    if (_currentProgress != _targetProgress) {
        _isComplete = false;
    } else if (!_isComplete) {
        Complete();
    }
}

void BaseSubtask::Complete() {
    // Set before the progress is raised to the target: CheckComplete, called from there, would
    // otherwise enter Complete again.
    _isComplete = true;
    if (_currentProgress != _targetProgress) UpdateProgress(_targetProgress);
    OnComplete(*this);
}

CounterSubtask::CounterSubtask(int targetCount, TaskInfo info)
    : BaseSubtask(std::move(info), std::max(1, targetCount)) {}

bool CounterSubtask::CanAutoComplete() { return TryLoadCount().value_or(0) >= TargetProgress(); }

void CounterSubtask::Initialize() {
    const std::optional<int> saved = TryLoadCount();
    if (!saved) SaveCount(0);
    _count = saved.value_or(0);
    SetInitialProgress(_count);
    Subscribe();
}

void CounterSubtask::Increment() {
    SaveCount(++_count);
    UpdateProgress(_count);
}

void CounterSubtask::Complete() {
    // The saved count goes before OnComplete is raised, so listeners find it cleared.
    ClearCount();
    BaseSubtask::Complete();
}

}  // namespace game
