#pragma once

#include "engine/events/Delegate.h"

namespace engine {

namespace detail {

/// An ordered list of handlers that is copied when it changes during a walk, so that a walk sees the handlers of its
/// beginning and allocates nothing. Entries of dead owners disappear by themselves.
class HandlerList {
public:
    HandlerList() = default;
    HandlerList(const HandlerList&) = delete;
    HandlerList& operator=(const HandlerList&) = delete;
    ~HandlerList() { Drop(_shared); }

    void Add(AnyDelegate handler);
    bool AddUnique(AnyDelegate handler);
    void RemoveLast(const AnyDelegate& handler);
    void RemoveFirst(const AnyDelegate& handler);
    void RemoveAll(const AnyDelegate& handler);
    void Clear();
    bool IsEmpty() const;
    /// The latest living handler, null if there is none.
    const AnyDelegate* Latest() const;

    struct Shared {
        uint32_t References = 1;
        std::vector<AnyDelegate> Handlers;
    };

    /// Keeps the handlers of this moment, also when the list itself is destroyed.
    class Walk {
    public:
        explicit Walk(const HandlerList& list) : _shared(list._shared) {
            if (_shared) ++_shared->References;
        }
        ~Walk() { Drop(_shared); }
        Walk(const Walk&) = delete;
        Walk& operator=(const Walk&) = delete;
        const AnyDelegate* begin() const { return _shared ? _shared->Handlers.data() : nullptr; }
        const AnyDelegate* end() const {
            return _shared ? _shared->Handlers.data() + _shared->Handlers.size() : nullptr;
        }

    private:
        Shared* _shared;
    };

private:
    static void Drop(Shared* shared) {
        if (shared && --shared->References == 0) delete shared;
    }
    std::vector<AnyDelegate>& Writable();

    Shared* _shared = nullptr;
};

/// Logs the exception that is being handled, with its source as context; a cancellation is not worth a line.
void LogCurrentException(const Ref<Object>& context);

}  // namespace detail

/// Calls whoever is interested. A raise calls the handlers that were there when it began, in order of subscription,
/// whatever they add, remove or destroy; raises nest. An exception ends the raise and reaches the raiser.
template <class... Args>
class Event {
public:
    using Handler = Delegate<void(Args...)>;

    /// Duplicates are allowed, and called as often.
    void Add(Handler handler) { _handlers.Add(std::move(handler)); }
    /// False, and nothing changes, if an equal handler is there.
    bool AddUnique(Handler handler) { return _handlers.AddUnique(std::move(handler)); }
    /// Removes the last equal handler.
    void Remove(const Handler& handler) { _handlers.RemoveLast(handler); }
    void RemoveFirst(const Handler& handler) { _handlers.RemoveFirst(handler); }
    void RemoveAll(const Handler& handler) { _handlers.RemoveAll(handler); }
    void Clear() { _handlers.Clear(); }
    bool IsEmpty() const { return _handlers.IsEmpty(); }

    void operator()(Args... args) const {
        const detail::HandlerList::Walk walk(_handlers);
        for (const detail::AnyDelegate& handler : walk) {
            if (handler.IsAlive()) static_cast<const Handler&>(handler).CallListed(args...);
        }
    }

    /// Each handler on its own: what one throws is logged, and the others still run.
    void RaiseGuarded(Args... args) const {
        const detail::HandlerList::Walk walk(_handlers);
        for (const detail::AnyDelegate& handler : walk) {
            if (!handler.IsAlive()) continue;
            try {
                static_cast<const Handler&>(handler).CallListed(args...);
            } catch (...) {
                detail::LogCurrentException(handler.Owner());
            }
        }
    }

private:
    detail::HandlerList _handlers;
};

/// Asks one: the latest living answer counts, and only it is called. Without one the neutral value comes back.
template <class R, class... Args>
class Query {
public:
    explicit Query(R neutral = {}) : _neutral(std::move(neutral)) {}

    void Answer(Delegate<R(Args...)> answer) { _answers.Add(std::move(answer)); }
    void Remove(const Delegate<R(Args...)>& answer) { _answers.RemoveLast(answer); }

    R operator()(Args... args) const {
        const detail::HandlerList::Walk keep(_answers);
        const detail::AnyDelegate* latest = _answers.Latest();
        return latest ? static_cast<const Delegate<R(Args...)>&>(*latest).CallListed(std::forward<Args>(args)...)
                      : _neutral;
    }

private:
    detail::HandlerList _answers;
    R _neutral;
};

/// One call with the care of RaiseGuarded.
template <class... Args, class... Given>
void CallGuarded(const Delegate<void(Args...)>& delegate, Given&&... args) {
    try {
        delegate(std::forward<Given>(args)...);
    } catch (...) {
        detail::LogCurrentException(delegate.Owner());
    }
}

}  // namespace engine
