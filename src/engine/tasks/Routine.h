#pragma once

#include "engine/tasks/Waits.h"

namespace engine {

class Routine;

namespace detail {

class RoutinePromise;

/// A started or waiting routine. Stopping it drops the coroutine: nothing more of it runs, only its locals are
/// released. The link is its place in the list of its host.
class RoutineState final : public Object, public Link {
public:
    explicit RoutineState(std::coroutine_handle<RoutinePromise> frame) : _frame(frame) {}
    ~RoutineState() override { Stop(); }

    void Run();
    void Stop();
    bool IsOver() const { return !_frame; }
    void AddWait(Link& wait) { _waits.Append(wait); }

private:
    friend class RoutinePromise;
    void Drop();

    std::coroutine_handle<RoutinePromise> _frame;
    LinkList _waits;
    Ptr<RoutineState> _self;  // owns itself while it runs
    bool _isOnStack = false;
    bool _isStopped = false;
};

class RoutinePromise final : public Coroutine {
public:
    RoutinePromise();
    template <class Self, class... Parameters>
        requires std::is_base_of_v<Object, Self>
    explicit RoutinePromise(Self& self, Parameters&...) : Coroutine(const_cast<std::remove_const_t<Self>&>(self)) {
        SetFrame();
    }
    Routine get_return_object();
    std::suspend_always initial_suspend() const noexcept { return {}; }
    std::suspend_always final_suspend() const noexcept { return {}; }
    void return_void() const {}
    void unhandled_exception();

private:
    void SetFrame();
    void BeginRun() override { _state->_isOnStack = true; }
    void EndRun() override;
    void Abandon() override { _state->Stop(); }

    RoutineState* _state = nullptr;
};

class RoutineWait final : public TaskWaitBase {
public:
    explicit RoutineWait(Ptr<RoutineState> routine) : TaskWaitBase(nullptr), _routine(std::move(routine)) {}
    bool await_ready() const { return !_routine || _routine->IsOver(); }
    using Wait::Finish;

private:
    void Start() override { _routine->AddWait(*this); }
    Ptr<RoutineState> _routine;
};

}  // namespace detail

/// What a routine function returns: `Routine HealthBar::AutoHide() { co_await Seconds(2); Hide(); }`. It doesn't run
/// before a component starts it. The rules for writing tasks hold for it too.
class [[nodiscard]] Routine {
public:
    using promise_type = detail::RoutinePromise;
    explicit Routine(Ptr<detail::RoutineState> state) : _state(std::move(state)) {}
    const Ptr<detail::RoutineState>& State() const { return _state; }

private:
    Ptr<detail::RoutineState> _state;
};

/// Stands for a started routine; awaiting it ends when the routine ended or was stopped.
class RoutineHandle {
public:
    RoutineHandle() = default;
    explicit RoutineHandle(Ptr<detail::RoutineState> state) : _state(std::move(state)) {}
    bool IsRunning() const { return _state && !_state->IsOver(); }
    /// Also for a routine that ended, and for an empty handle.
    void Stop() const {
        if (_state) _state->Stop();
    }
    detail::RoutineWait operator co_await() const { return detail::RoutineWait(_state); }
    friend bool operator==(const RoutineHandle&, const RoutineHandle&) = default;

private:
    Ptr<detail::RoutineState> _state;
};

}  // namespace engine
