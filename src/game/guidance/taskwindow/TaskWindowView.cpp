/*
 * Plays what the presenter orders: for the start or end of a task a sound, a slide, and a call to
 * each part and to the subtask panel. The presenter is made on waking, and only if there is a task
 * provider. The end of a slide raises an event that frees the presenter for its next entry, so
 * both callbacks have to keep doing that.
 */
#include "game/guidance/taskwindow/TaskWindowView.h"

#include "game/audio/SoundHandler.h"
#include "game/guidance/taskwindow/SubtaskPanelController.h"
#include "game/guidance/taskwindow/TaskViews.h"
#include "game/guidance/taskwindow/TaskWindowAnimator.h"
#include "game/guidance/taskwindow/TaskWindowPresenter.h"
#include "game/tasks/ITaskProvider.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"

namespace game {

DEFINE_REFLECTION(TaskWindowView, NoBase, _content, _taskViews, _subtaskPanelController, _animator)
REGISTER_TYPE(TaskWindowView);

TaskWindowView::TaskWindowView() = default;
// The presenter's type is complete here, while the header only names it.
TaskWindowView::~TaskWindowView() = default;

void TaskWindowView::Construct(Optional<ITaskProvider> taskProvider, Optional<SoundHandler> soundHandler) {
    _taskProvider = taskProvider;
    _soundHandler = soundHandler;
}

void TaskWindowView::OnWake() {
    if (_taskProvider) _presenter = New<TaskWindowPresenter>(*this, *_taskProvider);
}
void TaskWindowView::OnFocus(bool hasFocus) {
    if (!hasFocus && _presenter) _presenter->PayWaitingRewards();  // she may never come back
}
void TaskWindowView::OnDestroy() {
    // Paid first, since the queue goes with the presenter.
    if (_presenter) _presenter->PayWaitingRewards();
    _presenter = nullptr;
}

void TaskWindowView::OnTaskStart(ITask& task) {
    _subtaskPanelController->Hide();
    if (_soundHandler) _soundHandler->PlayTaskWindowAppear();
    // The panel comes back when the slide ends; its rows are changed while the window moves.
    _animator->SlideToStart(Bind(this, [this] {
        _subtaskPanelController->Show();
        OnTaskStartAnimationEnd();
    }));
    for (const Ref<TaskView>& view : _taskViews) view->OnTaskStart(task);
    _subtaskPanelController->OnTaskStart(task);
}

void TaskWindowView::OnTaskComplete(ITask& task) {
    if (_soundHandler) _soundHandler->PlayClaimReward();
    _subtaskPanelController->Hide();
    _animator->SlideToComplete(Bind(this, [this] { OnTaskCompleteAnimationEnd(); }));
    for (const Ref<TaskView>& view : _taskViews) view->OnTaskComplete(task);
    _subtaskPanelController->OnTaskComplete();
}

void TaskWindowView::Show() { SetActiveWithAnimation(_content); }

void TaskWindowView::Hide() {
    if (!_content) return Log::Error("TaskWindowView is already null");
    // Vanishes at once, while Show is animated.
    _content->Owner().SetActive(false);
}

}  // namespace game
