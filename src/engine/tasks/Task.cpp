/*
 * Brings a task to its end: the outcome is stored, the waiters go on in order, and the last handle
 * frees the state. An exception that no waiter received is logged once, at the end for a forgotten
 * task, otherwise when the last handle goes.
 */
#include "engine/tasks/Task.h"

#include "engine/events/Event.h"

namespace engine::detail {

void TaskState::DropHandle() {
    if (--_handles > 0) return;
    LogUnobserved();
    Free();
}

void TaskState::Forget() {
    _isForgotten = true;
    if (_isDone) LogUnobserved();
}

void TaskState::Attach(TaskWaitBase& wait) { _waits.Append(wait); }

void TaskState::ThrowFailure() {
    if (_isCanceled) throw Canceled{};
    if (!_exception) return;
    _isObserved = true;
    std::rethrow_exception(_exception);
}

bool TaskState::Fail(std::exception_ptr exception) {
    if (_isDone) return false;
    _exception = std::move(exception);
    Finish();
    return true;
}

bool TaskState::Cancel() {
    if (_isDone) return false;
    _isCanceled = true;
    Finish();
    return true;
}

// Works only inside a handler, since a bare throw with nothing to rethrow terminates the program.
// It just records the outcome; waking the waiters is left to Finish.
void TaskState::KeepCurrentException() {
    try {
        throw;
    } catch (const Canceled&) {
        _isCanceled = true;
    } catch (...) {
        _exception = std::current_exception();
        _thrower = LogContext();
    }
}

void TaskState::Finish() {
    AddHandle();  // whoever goes on now may drop all others
    _isDone = true;
    while (Link* first = _waits.First()) {
        first->Unlink();
        static_cast<TaskWaitBase*>(first)->Finish();
    }
    if (_isForgotten) LogUnobserved();
    DropHandle();
}

void TaskState::LogUnobserved() {
    if (!_exception || _isObserved) return;
    _isObserved = true;
    try {
        std::rethrow_exception(_exception);
    } catch (...) {
        LogCurrentException(_thrower);
    }
}

}  // namespace engine::detail
