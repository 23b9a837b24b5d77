#pragma once

#include "engine/objects/Links.h"
#include "engine/objects/Object.h"
#include "engine/time/Clock.h"

#include <initializer_list>

namespace engine {

/// Thrown at the co_await of a wait that was cancelled. Not a std::exception, so that no general catch swallows it.
struct Canceled {};

namespace detail {

/// Somebody who is told inside Cancel, in the order of attaching.
struct CancelWatch : Link {
    virtual void OnCancel() = 0;

protected:
    ~CancelWatch() = default;
};

class CancelState final : public Object {
public:
    explicit CancelState(const std::vector<CancelToken>& parents);
    ~CancelState() override;
    bool IsCanceled() const { return _isCanceled; }
    void Attach(CancelWatch& watch) { _watches.Append(watch); }
    void Cancel();

private:
    struct ParentWatch;
    std::vector<Ptr<CancelState>> _parents;
    std::vector<std::unique_ptr<ParentWatch>> _parentWatches;
    LinkList _watches;
    bool _isCanceled = false;
};

}  // namespace detail

/// Tells whether something was called off. An empty token never fires.
class CancelToken {
public:
    CancelToken() = default;
    explicit CancelToken(Ptr<detail::CancelState> state) : _state(std::move(state)) {}

    bool IsCanceled() const { return _state && _state->IsCanceled(); }
    void ThrowIfCanceled() const {
        if (IsCanceled()) throw Canceled{};
    }
    /// For waits and facilities that must act inside Cancel. An empty or fired token attaches nothing.
    void Attach(detail::CancelWatch& watch) const {
        if (_state && !_state->IsCanceled()) _state->Attach(watch);
    }
    const Ptr<detail::CancelState>& State() const { return _state; }

private:
    Ptr<detail::CancelState> _state;
};

/// Cancels the waits that took its token. Its own destruction cancels nothing; it is cancelled with any of its parents.
class CancelSource {
public:
    CancelSource(std::initializer_list<CancelToken> parents = {});
    CancelToken Token() const { return CancelToken(_state); }
    bool IsCanceled() const { return _state->IsCanceled(); }
    /// Ends the waits inside the call. What is awaited goes on, but for tweens.
    void Cancel();
    void CancelAfter(double seconds, ClockKind clock = ClockKind::Unscaled);
    /// Cancels and starts afresh: one pending run per owner.
    CancelToken Renew();

private:
    std::vector<CancelToken> _parents;
    Ptr<detail::CancelState> _state;
};

}  // namespace engine
