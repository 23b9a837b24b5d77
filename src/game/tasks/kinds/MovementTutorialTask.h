#pragma once

#include "game/tasks/BaseTask.h"
#include "game/tasks/TaskData.h"

namespace game {

class MovementTutorialWindow;

/// The first one of all: she learns to walk, and sees nothing but that. Her first drag ends it.
class MovementTutorialTask final : public BaseTask {
public:
    /// The window belongs to the task from now on.
    MovementTutorialTask(std::string id, TaskInfo info, Ref<MovementTutorialWindow> window,
                         IMessagingService& messagingService);

    /// Always reported as automatic: it brings nothing, and the next task begins at once.
    void Complete(bool isAutoComplete) override;
    void Hint(TaskHintType) override {}
    void Dispose() override;

private:
    bool CanAutoComplete() override { return false; }
    void Initialize() override;
    void ShowLesson();

    Ref<MovementTutorialWindow> _window;
    IMessagingService& _messagingService;
    Subscriptions _beginning;
    Subscriptions _drag;
    TimerHandle _hidePanel;
    bool _isVisualActivated = false;
};

class MovementTutorialTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    Ptr<SceneObject> _movementTutorialTemplate;
    DECLARE_REFLECTION(MovementTutorialTaskData, TaskData)
};

}  // namespace game
