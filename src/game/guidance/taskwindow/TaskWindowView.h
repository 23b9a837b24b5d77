#pragma once

#include "game/guidance/taskwindow/ITaskWindowView.h"

namespace game {

class SubtaskPanelController;
class TaskView;
class TaskWindowAnimator;
class TaskWindowPresenter;

/// The place on the display that tells what is next. It follows the tasks of its scene by itself.
class TaskWindowView final : public Component, public ITaskWindowView {
public:
    TaskWindowView();
    ~TaskWindowView() override;
    void Construct(Optional<ITaskProvider> taskProvider, Optional<SoundHandler> soundHandler);

    void Show() override;
    void Hide() override;
    void OnTaskStart(ITask& task) override;
    void OnTaskComplete(ITask& task) override;

    void OnWake() override;
    void OnFocus(bool hasFocus) override;
    void OnDestroy() override;

private:
    Ref<CanvasGroup> _content;
    std::vector<Ref<TaskView>> _taskViews;  // told in this order
    Ref<SubtaskPanelController> _subtaskPanelController;
    Ref<TaskWindowAnimator> _animator;

    Ref<ITaskProvider> _taskProvider;
    Ref<SoundHandler> _soundHandler;
    Ptr<TaskWindowPresenter> _presenter;
    DECLARE_REFLECTION(TaskWindowView)
};

}  // namespace game
