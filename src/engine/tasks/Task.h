#pragma once

#include "engine/tasks/Wait.h"

namespace engine {

template <class T>
class Task;

namespace detail {

/// Whether a coroutine finds there what that parameter of it names, after its first wait. Objects are known to tasks,
/// and what isn't const is no temporary. A lambda doesn't know itself yet, so captures can't be refused here.
template <class T>
constexpr bool IsThereAfterAWait = [] {
    if constexpr (std::is_lvalue_reference_v<T> && requires { sizeof(std::remove_reference_t<T>); }) {
        return !std::is_const_v<std::remove_reference_t<T>> || std::is_base_of_v<Object, std::remove_cvref_t<T>>;
    }
    return true;
}();

class TaskWaitBase;

/// End and waiters of a task, whether a coroutine brings it about or a completion source.
class TaskState {
public:
    TaskState(const TaskState&) = delete;
    TaskState& operator=(const TaskState&) = delete;

    void AddHandle() { ++_handles; }
    void DropHandle();
    void Forget();
    bool IsDone() const { return _isDone; }
    void Attach(TaskWaitBase& wait);
    /// Throws what the task ended with, if that wasn't a result.
    void ThrowFailure();

    /// For ends that come from outside. False if there was one already.
    bool Fail(std::exception_ptr exception);
    bool Cancel();

protected:
    TaskState() = default;
    virtual ~TaskState() = default;
    virtual void Free() = 0;
    virtual Ref<Object> LogContext() const { return {}; }
    /// Takes the exception that is being handled as the task's end.
    void KeepCurrentException();
    /// Marks the end; everybody who waits goes on inside this call, in order.
    void Finish();

private:
    void LogUnobserved();

    uint32_t _handles = 0;
    bool _isDone = false;
    bool _isForgotten = false;
    bool _isObserved = false;
    bool _isCanceled = false;
    std::exception_ptr _exception;
    Ref<Object> _thrower;
    LinkList _waits;
};

class TaskWaitBase : public Wait, public Link {
protected:
    explicit TaskWaitBase(TaskState* state) : _state(state) {
        if (_state) _state->AddHandle();
    }
    ~TaskWaitBase() override {
        if (_state) _state->DropHandle();
    }
    void Start() override { _state->Attach(*this); }
    void OnStopped() override { Unlink(); }
    TaskState* _state;

private:
    friend class TaskState;
};

template <class T>
class ResultState : public TaskState {
public:
    template <class... V>
    bool Complete(V&&... value) {
        if (IsDone()) return false;
        Result.emplace(std::forward<V>(value)...);
        Finish();
        return true;
    }
    std::optional<T> Result;
};

template <>
class ResultState<void> : public TaskState {
public:
    bool Complete() {
        if (IsDone()) return false;
        Finish();
        return true;
    }
};

template <class T>
class TaskWait final : public TaskWaitBase {
public:
    explicit TaskWait(ResultState<T>* state, CancelToken token = {}) : TaskWaitBase(state) {
        SetToken(std::move(token));
    }
    bool await_ready() const { return !_state || _state->IsDone(); }
    T await_resume() {
        ThrowIfStopped();
        if (_state) _state->ThrowFailure();
        if constexpr (!std::is_void_v<T>) return *static_cast<ResultState<T>*>(_state)->Result;
    }
};

/// The coroutine behind a task. Runs at once; its frame holds the result and goes with the last handle.
template <class T>
class TaskPromiseBase : public Coroutine, public ResultState<T> {
public:
    Task<T> get_return_object() { return Task<T>(this); }
    std::suspend_never initial_suspend() const { return {}; }
    auto final_suspend() noexcept {
        struct End {
            bool await_ready() const noexcept { return false; }
            void await_suspend(std::coroutine_handle<>) noexcept { Promise.End(); }
            void await_resume() const noexcept {}
            TaskPromiseBase& Promise;
        };
        return End{*this};
    }
    void unhandled_exception() { this->KeepCurrentException(); }

protected:
    TaskPromiseBase() { this->AddHandle(); }
    explicit TaskPromiseBase(Object& owner) : Coroutine(owner) { this->AddHandle(); }

    void BeginRun() final { this->AddHandle(); }
    void EndRun() final { this->DropHandle(); }
    void Free() final { _frame.destroy(); }
    Ref<Object> LogContext() const final { return Owner(); }

private:
    void End() {
        this->Finish();
        ReleaseOwner();
        this->DropHandle();
    }
};

template <class T>
class TaskPromise final : public TaskPromiseBase<T> {
public:
    TaskPromise() { this->_frame = std::coroutine_handle<TaskPromise>::from_promise(*this); }
    template <class Self, class... Parameters>
        requires std::is_base_of_v<Object, Self>
    explicit TaskPromise(Self& self, Parameters&...)
        : TaskPromiseBase<T>(const_cast<std::remove_const_t<Self>&>(self)) {
        this->_frame = std::coroutine_handle<TaskPromise>::from_promise(*this);
    }
    template <class V>
    void return_value(V&& value) {
        this->Result.emplace(std::forward<V>(value));
    }
};

template <>
class TaskPromise<void> final : public TaskPromiseBase<void> {
public:
    TaskPromise() { _frame = std::coroutine_handle<TaskPromise>::from_promise(*this); }
    template <class Self, class... Parameters>
        requires std::is_base_of_v<Object, Self>
    explicit TaskPromise(Self& self, Parameters&...) : TaskPromiseBase(const_cast<std::remove_const_t<Self>&>(self)) {
        _frame = std::coroutine_handle<TaskPromise>::from_promise(*this);
    }
    void return_void() const {}
};

}  // namespace detail

/// A flow that goes on over many frames. Runs at once, inside the call, up to its first real wait. As a member of an
/// Object it ends when that object dies: its wait throws Canceled, and clean-up still has the memory of `this`.
///
/// Only static functions and members of Objects are coroutines; parameters by value; no capturing lambda as a
/// coroutine; no co_await inside catch.
///
/// The handle is shared, and dropping it stops nothing. It can be awaited any number of times, also after the end.
template <class T = void>
class [[nodiscard]] Task {
public:
    using promise_type = detail::TaskPromise<T>;

    Task() = default;
    explicit Task(detail::ResultState<T>* state) : _state(state) {
        if (_state) _state->AddHandle();
    }
    Task(const Task& other) : Task(other._state) {}
    Task(Task&& other) noexcept : _state(std::exchange(other._state, nullptr)) {}
    ~Task() {
        if (_state) _state->DropHandle();
    }
    Task& operator=(Task other) noexcept {
        std::swap(_state, other._state);
        return *this;
    }

    /// Nobody will await this: what escapes from it is logged.
    void Forget() const {
        if (_state) _state->Forget();
    }
    bool IsDone() const { return !_state || _state->IsDone(); }

    detail::TaskWait<T> operator co_await() const { return detail::TaskWait<T>(_state); }
    detail::TaskWait<T> With(CancelToken token) const { return detail::TaskWait<T>(_state, std::move(token)); }
    QuietWait<detail::TaskWait<T>> Quiet() const { return QuietWait<detail::TaskWait<T>>(_state); }

    /// A task that is already over.
    template <class... V>
    static Task Done(V... value) {
        if constexpr (std::is_void_v<T>) {
            co_return;
        } else {
            co_return T(std::move(value)...);
        }
    }

private:
    detail::ResultState<T>* _state = nullptr;
};

}  // namespace engine

template <class T, class... Parameters>
struct std::coroutine_traits<engine::Task<T>, Parameters...> {
    static_assert((engine::detail::IsThereAfterAWait<Parameters> && ...),
                  "A coroutine takes its parameters by value: what a const reference names may be gone after a wait");
    using promise_type = engine::Task<T>::promise_type;
};
