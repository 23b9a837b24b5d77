/*
 * Queues the starts and ends of tasks and hands them to the view one at a time. TryNextOperation
 * is the only gate: it is tried after each new entry, after each animation and when the last hide
 * request is taken back. The view has to report the end of each animation, or the queue stands
 * still.
 */
#include "game/guidance/taskwindow/TaskWindowPresenter.h"

#include "game/guidance/taskwindow/ITaskWindowView.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskEvents.h"

namespace game {

TaskWindowPresenter::TaskWindowPresenter(ITaskWindowView& view, ITaskProvider& taskProvider)
    : _view(view), _taskProvider(taskProvider) {
    _heard.Add(view.OnTaskStartAnimationEnd, Bind<&TaskWindowPresenter::HandleAnimationEnd>(this));
    _heard.Add(view.OnTaskCompleteAnimationEnd, Bind<&TaskWindowPresenter::HandleAnimationEnd>(this));
    _heard.Add(taskProvider.OnTaskStart, Bind<&TaskWindowPresenter::HandleTaskStart>(this));
    _heard.Add(taskProvider.OnTaskComplete, Bind<&TaskWindowPresenter::HandleTaskComplete>(this));
    _heard.Hear<TaskWindowHideRequest>(Bind<&TaskWindowPresenter::HandleHideRequest>(this));
    _heard.Hear<TaskWindowShowRequest>(Bind<&TaskWindowPresenter::HandleShowRequest>(this));
}

void TaskWindowPresenter::HandleTaskStart(ITask& task, bool isUnseen) {
    if (isUnseen) return;
    _pendingOperations.push_back({OperationType::Start, Ptr<ITask>(task)});
    TryNextOperation();
}

void TaskWindowPresenter::HandleTaskComplete(ITask& task, bool isUnseen) {
    if (isUnseen) {
        // A start that still waits is dropped, or the window would present a task that is already
        // done.
        std::erase_if(_pendingOperations, [&task](const Operation& each) {
            return each.Type == OperationType::Start && each.Task.Get() == &task;
        });
        return;
    }
    _pendingOperations.push_back({OperationType::Complete, Ptr<ITask>(task)});
    TryNextOperation();
}

void TaskWindowPresenter::TryNextOperation() {
    if (_isBusy || _pendingOperations.empty() || !_hideRequesters.empty()) return;
    const Operation next = std::move(_pendingOperations.front());
    _pendingOperations.pop_front();
    // Set before the view is called: the end of the animation may be reported within that call,
    // and setting it afterwards would block the queue for good.
    _isBusy = true;
    next.Type == OperationType::Start ? _view.OnTaskStart(*next.Task) : _view.OnTaskComplete(*next.Task);
}

void TaskWindowPresenter::HandleAnimationEnd() {
    _isBusy = false;
    TryNextOperation();
}

void TaskWindowPresenter::HandleHideRequest(const TaskWindowHideRequest& request) {
    _hideRequesters.push_back(request.Source);
    _view.Hide();
}

void TaskWindowPresenter::HandleShowRequest(const TaskWindowShowRequest& request) {
    const auto held = std::ranges::find(_hideRequesters, request.Source);
    // Takes back one request only: of A, A and B, a show from A leaves A and B, and the window
    // stays hidden.
    if (held != _hideRequesters.end()) _hideRequesters.erase(held);
    if (!_hideRequesters.empty()) return;
    _view.Show();
    TryNextOperation();
}

void TaskWindowPresenter::PayWaitingRewards() {
    // What the view was already given has left the queue and isn't paid here.
    for (const Operation& each : _pendingOperations) {
        if (each.Type == OperationType::Complete) _taskProvider.GrantTaskReward(each.Task->ID(), std::nullopt);
    }
}

}  // namespace game
