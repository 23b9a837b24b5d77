/*
 * Runs stages in order: Initialize finds the first that isn't done, StartStage listens to it and
 * starts its steps, and its completion leads to the next, until the task completes. Progress comes
 * separately, from the events of the progress writers.
 */
#include "game/tasks/StagedTask.h"

namespace game {

TaskStage* StagedTask::CurrentStage() const { return _current == None ? nullptr : _stages[_current].Get(); }

const std::vector<Ptr<ISubtask>>& StagedTask::Subtasks() const {
    // Static, because a reference is returned and must outlive the call.
    static const std::vector<Ptr<ISubtask>> none;
    return _current == None ? none : _stages[_current]->Subtasks();
}

void StagedTask::AddStage(std::vector<Ptr<ISubtask>> subtasks, TaskStageAutoCompleteType autoCompleteType) {
    _stages.push_back(New<TaskStage>(std::move(subtasks), autoCompleteType));
}

void StagedTask::AddProgressWriter(const Ptr<ISubtask>& subtask) {
    subtask->OnProgress.Add(Bind<&StagedTask::OnWriterProgress>(this));
    _progressWriters.push_back(subtask);
    SetTargetProgress(_progressWriters.size() == 1 ? subtask->TargetProgress()
                                                   : static_cast<int>(_progressWriters.size()));
}

void StagedTask::OnWriterProgress(ISubtask& subtask) {
    if (_progressWriters.size() == 1) SetTargetProgress(subtask.TargetProgress());  // a wave can turn out larger
    int sum = 0;
    for (const Ptr<ISubtask>& writer : _progressWriters) sum += writer->CurrentProgress();
    UpdateProgress(sum);
}

void StagedTask::Hint(TaskHintType type) {
    if (_hintProvider) {
        _hintProvider->Hint(type);
    } else if (TaskStage* stage = CurrentStage(); stage && stage->SelectedSubtask()) {
        stage->SelectedSubtask()->Hint(type);
    }
}

bool StagedTask::CanAutoComplete() {
    return std::ranges::all_of(_stages, [](const auto& stage) { return stage->CanAutoComplete(); });
}

void StagedTask::Initialize() {
    const auto open = std::ranges::find_if(_stages, [](const auto& stage) { return !stage->CanAutoComplete(); });
    // If the first two of three stages are done, this starts index 2. If all are, the index equals
    // the count and StartStage completes the task.
    StartStage(static_cast<size_t>(open - _stages.begin()));
}

void StagedTask::StartStage(size_t index) {
    if (index >= _stages.size()) return Complete(false);
    _current = index;
    TaskStage& stage = *_stages[index];
    stage.OnComplete.Add(Bind<&StagedTask::OnStageComplete>(this));
    OnStageChanged(stage);
    // A listener of OnStageChanged may have completed the task, and then no step may start.
    if (!IsCompleted()) stage.StartSubtasks();
}

void StagedTask::OnStageComplete(TaskStage& stage) {
    // Without this, a second report from the same stage would skip the one after it.
    stage.OnComplete.Clear();
    StartStage(_current + 1);
}

void StagedTask::Dispose() {
    for (const Ptr<ISubtask>& writer : _progressWriters) {
        writer->OnProgress.RemoveAll(Bind<&StagedTask::OnWriterProgress>(this));
    }
    // Earlier stages were cleared on completion, so only the current one can still report here.
    if (TaskStage* stage = CurrentStage()) {
        stage->OnComplete.Clear();
        stage->Dispose();
    }
}

}  // namespace game
