#pragma once

#include "engine/objects/Links.h"
#include "engine/tasks/CancelToken.h"

namespace engine {

class Wait;

namespace detail {

/// Common part of all coroutines: knows what it waits for, and ends with the object whose member it is.
class Coroutine : public DeathWatch, private Link {
public:
    Coroutine(const Coroutine&) = delete;
    Coroutine& operator=(const Coroutine&) = delete;

    /// Runs on to the next wait or the end.
    void Resume();
    bool IsOwnerAlive() const { return !_owner || _owner->IsAlive; }
    Ref<Object> Owner() const { return _owner && _owner->IsAlive ? Ref<Object>(_owner->Target) : Ref<Object>(); }

protected:
    Coroutine();
    explicit Coroutine(Object& owner);
    ~Coroutine() override;
    /// The coroutine has left its last statement: its owner's memory may go.
    void ReleaseOwner();
    /// Called around every run of the coroutine, so that its frame can't go while it is on the stack.
    virtual void BeginRun() {}
    virtual void EndRun() {}
    /// The owner died, or the application ends, while the coroutine was waiting: Canceled is thrown at its wait.
    virtual void Abandon();

    std::coroutine_handle<> _frame;
    Wait* _wait = nullptr;

private:
    friend class engine::Wait;
    friend void AbandonAllCoroutines();
    void OnDeath() final;

    LifeRecord* _owner = nullptr;
};

/// Ends everything that still waits: when the application closes, and after each test.
void AbandonAllCoroutines();

}  // namespace detail

template <class W>
class QuietWait;

/// Base of whatever can be awaited: `co_await wait`, `co_await wait.With(token)`, `bool ended = co_await wait.Quiet()`.
/// A kind of wait attaches itself in Start to whatever ends it, and is told there by a call of Finish.
class Wait {
public:
    Wait() = default;
    Wait(const Wait&) = delete;
    Wait& operator=(const Wait&) = delete;

    /// The wait ends, with Canceled thrown at the co_await, when the token fires.
    template <class Self>
    Self&& With(this Self&& self, CancelToken token) {
        self._token = std::move(token);
        return std::forward<Self>(self);
    }
    /// Says false instead of throwing Canceled. The death of the task's owner still ends the task.
    template <class Self>
    QuietWait<std::remove_cvref_t<Self>&> Quiet(this Self&& self) {
        return QuietWait<std::remove_cvref_t<Self>&>(self);
    }

    bool await_ready() const { return false; }
    template <class Promise>
    bool await_suspend(std::coroutine_handle<Promise> frame) {
        return Suspend(frame.promise());
    }
    void await_resume() const { ThrowIfStopped(); }

    bool WasCanceled() const { return _end == End::Canceled; }
    bool WasAbandoned() const { return _end == End::Abandoned; }

protected:
    virtual ~Wait() = default;

    virtual void Start() = 0;
    /// The waiting ended before its time, or before it began: detach from whatever would have ended it.
    virtual void OnStopped() {}
    /// What was awaited is there: the coroutine goes on inside this call, and this object is usually gone after it.
    void Finish() { EndWith(End::Done); }
    /// What was awaited was itself called off.
    void Cancel() { EndWith(End::Canceled); }
    void ThrowIfStopped() const {
        if (_end == End::Canceled || _end == End::Abandoned) throw Canceled{};
    }
    bool IsWaiting() const { return _waiter != nullptr; }
    void SetToken(CancelToken token) { _token = std::move(token); }

private:
    friend class detail::Coroutine;
    enum class End : uint8_t { None, Done, Canceled, Abandoned };

    struct TokenWatch final : detail::CancelWatch {
        explicit TokenWatch(Wait& wait) : Waiting(wait) {}
        void OnCancel() override { Waiting.EndWith(End::Canceled); }
        Wait& Waiting;
    };

    bool Suspend(detail::Coroutine& waiter);
    void EndWith(End end);

    detail::Coroutine* _waiter = nullptr;
    CancelToken _token;
    TokenWatch _tokenWatch{*this};
    End _end = End::None;
};

/// W is a kind of wait, or a reference to one that stands in the same expression.
template <class W>
class [[nodiscard]] QuietWait {
public:
    template <class... Args>
    explicit QuietWait(Args&&... args) : _wait(std::forward<Args>(args)...) {}
    bool await_ready() const { return _wait.await_ready(); }
    template <class Promise>
    bool await_suspend(std::coroutine_handle<Promise> frame) {
        return _wait.await_suspend(frame);
    }
    bool await_resume() {
        if (_wait.WasCanceled()) return false;
        if (_wait.WasAbandoned()) throw Canceled{};
        try {
            _wait.await_resume();
            return true;
        } catch (const Canceled&) {
            return false;  // the awaited task was called off
        }
    }

private:
    W _wait;
};

}  // namespace engine
