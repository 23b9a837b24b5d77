#pragma once

#include "game/tasks/ISubtask.h"

namespace game {

/// Whether a stage counts as done when its task starts.
enum class TaskStageAutoCompleteType {
    None,         // never
    LastSubtask,  // when its last step is
    AllSubtasks,
};

/// Steps that the player can take side by side. It ends when all are complete at the same time.
class TaskStage final : public Object {
public:
    TaskStage(std::vector<Ptr<ISubtask>> subtasks, TaskStageAutoCompleteType autoCompleteType)
        : _subtasks(std::move(subtasks)), _autoCompleteType(autoCompleteType) {}

    const std::vector<Ptr<ISubtask>>& Subtasks() const { return _subtasks; }
    /// The first one that isn't complete; the task's hints are about it. None before the start.
    ISubtask* SelectedSubtask() const { return _selected; }
    bool CanAutoComplete() const;

    void StartSubtasks();
    /// Ends all steps without a word.
    void Dispose();
    Event<TaskStage&> OnComplete;

private:
    void OnSubtaskComplete(ISubtask& subtask);
    void Select(ISubtask& subtask);

    std::vector<Ptr<ISubtask>> _subtasks;
    TaskStageAutoCompleteType _autoCompleteType;
    ISubtask* _selected = nullptr;
    bool _isRunning = false;
};

}  // namespace game
