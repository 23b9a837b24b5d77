#pragma once

#include "game/tasks/BaseTask.h"
#include "game/tasks/TaskStage.h"

namespace game {

class ITaskStageProvider {
public:
    virtual ~ITaskStageProvider() = default;
    /// None before the first one.
    virtual TaskStage* CurrentStage() const = 0;
    Event<TaskStage&> OnStageChanged;
};

/// A task of several stages, one after another. Its kinds add them in their constructor:
///
///     AddStage({go, wait}, TaskStageAutoCompleteType::LastSubtask);
///     AddStage({claim});
///     AddProgressWriter(claim);
///
/// Stages that are done already when it starts are passed over, up to the first that isn't.
class StagedTask : public BaseTask, public ITaskStageProvider, public ISubtasksProvider {
public:
    TaskStage* CurrentStage() const override;
    const std::vector<Ptr<ISubtask>>& Subtasks() const override;
    /// Answered by the step that SetHintProvider named, else by the one that is selected.
    void Hint(TaskHintType type) override;
    void Dispose() override;

protected:
    using BaseTask::BaseTask;

    void AddStage(std::vector<Ptr<ISubtask>> subtasks,
                  TaskStageAutoCompleteType autoCompleteType = TaskStageAutoCompleteType::AllSubtasks);
    /// The step's progress is that of the task. Of several, each brings one.
    void AddProgressWriter(const Ptr<ISubtask>& subtask);
    void SetHintProvider(const Ref<ITaskHintProvider>& provider) { _hintProvider = provider; }

    bool CanAutoComplete() override;
    void Initialize() override;

private:
    static constexpr size_t None = static_cast<size_t>(-1);
    void StartStage(size_t index);
    void OnStageComplete(TaskStage& stage);
    void OnWriterProgress(ISubtask& subtask);

    std::vector<Ptr<TaskStage>> _stages;
    size_t _current = None;
    std::vector<Ptr<ISubtask>> _progressWriters;
    Ref<ITaskHintProvider> _hintProvider;
};

}  // namespace game
