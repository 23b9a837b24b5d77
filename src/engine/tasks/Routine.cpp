/*
 * Runs and stops routines. Every end goes through Drop, which destroys the coroutine frame and
 * then wakes those who wait for the routine. A stop during a run is only noted, and EndRun carries
 * it out once the coroutine has suspended.
 */
#include "engine/tasks/Routine.h"

#include "engine/events/Event.h"

namespace engine::detail {

void RoutineState::Run() {
    _self = Ptr<RoutineState>(*this);
    _frame.promise().Resume();
}

void RoutineState::Stop() {
    if (IsOver()) return;
    if (_isOnStack) {
        _isStopped = true;  // it runs on to its next wait
    } else {
        Drop();
    }
}

void RoutineState::Drop() {
    const Hold hold(LifeOf(*this));
    Unlink();
    // The handle is emptied before the frame goes, so a Stop from the destructor of a local finds
    // the routine over and returns.
    std::exchange(_frame, {}).destroy();
    while (Link* first = _waits.First()) {
        first->Unlink();
        static_cast<RoutineWait*>(first)->Finish();
    }
    _self = nullptr;
}

RoutinePromise::RoutinePromise() { SetFrame(); }

void RoutinePromise::SetFrame() { _frame = std::coroutine_handle<RoutinePromise>::from_promise(*this); }

Routine RoutinePromise::get_return_object() {
    auto state = New<RoutineState>(std::coroutine_handle<RoutinePromise>::from_promise(*this));
    _state = state.Get();
    return Routine(std::move(state));
}

void RoutinePromise::unhandled_exception() { LogCurrentException(Owner()); }

void RoutinePromise::EndRun() {
    _state->_isOnStack = false;
    if (_frame.done() || _state->_isStopped) _state->Drop();  // this promise is gone after it
}

}  // namespace engine::detail
