/*
 * Runs the steps of a stage side by side and reports its end once none is open. StartSubtasks
 * listens to each step before starting it; each completion then either moves the selection or
 * disposes of all steps and raises OnComplete.
 */
#include "game/tasks/TaskStage.h"

namespace game {

bool TaskStage::CanAutoComplete() const {
    // An empty stage counts as done with any type, and back() below needs at least one step.
    if (_subtasks.empty()) return true;
    switch (_autoCompleteType) {
        case TaskStageAutoCompleteType::LastSubtask:
            return _subtasks.back()->CanAutoComplete();
        case TaskStageAutoCompleteType::AllSubtasks:
            return std::ranges::all_of(_subtasks, [](const auto& subtask) { return subtask->CanAutoComplete(); });
        default:
            return false;
    }
}

void TaskStage::StartSubtasks() {
    _isRunning = true;
    if (_subtasks.empty()) {
        _isRunning = false;
        return OnComplete(*this);
    }
    // Selected before any step starts, as a step may complete within Start and OnSubtaskComplete
    // compares with the selection.
    Select(*_subtasks.front());
    for (const Ptr<ISubtask>& subtask : _subtasks) {
        subtask->OnComplete.Add(Bind<&TaskStage::OnSubtaskComplete>(this));
        subtask->Start();
        if (!_isRunning) return;  // it ended the whole task
    }
}

void TaskStage::OnSubtaskComplete(ISubtask&) {
    // Looks through all steps again: if the third completes while the selected first is open,
    // nothing changes.
    const auto open = std::ranges::find_if(_subtasks, [](const auto& subtask) { return !subtask->IsComplete(); });
    if (open == _subtasks.end()) {
        // Stopped first, so that listeners find the stage at rest.
        Dispose();
        OnComplete(*this);
    } else if (open->Get() != _selected) {
        Select(**open);
    }
}

void TaskStage::Select(ISubtask& subtask) {
    _selected = &subtask;
    subtask.Select();
}

void TaskStage::Dispose() {
    if (!std::exchange(_isRunning, false)) return;
    for (const Ptr<ISubtask>& subtask : _subtasks) {
        subtask->OnComplete.RemoveAll(Bind<&TaskStage::OnSubtaskComplete>(this));
        subtask->Dispose();
    }
}

}  // namespace game
