/*
 * Carries a cancellation from a source, a parent token or a dying object to the watches attached
 * to a CancelState. A state fires once; to be usable again, a CancelSource swaps in a new state.
 */
#include "engine/tasks/CancelToken.h"

#include "engine/time/Timers.h"

namespace engine {
namespace detail {

struct CancelState::ParentWatch final : CancelWatch {
    explicit ParentWatch(CancelState& child) : Child(child) {}
    void OnCancel() override { Child.Cancel(); }
    CancelState& Child;
};

CancelState::CancelState(const std::vector<CancelToken>& parents) {
    for (const CancelToken& parent : parents) {
        // No watch can be attached to this state yet, so the flag is enough and nobody has to be
        // told.
        if (parent.IsCanceled()) _isCanceled = true;
        if (!parent.State()) continue;
        _parentWatches.push_back(std::make_unique<ParentWatch>(*this));
        parent.Attach(*_parentWatches.back());
        _parents.push_back(parent.State());
    }
}

CancelState::~CancelState() = default;

void CancelState::Cancel() {
    if (_isCanceled) return;
    // A watch may let go of this state, while the loop still needs its list.
    const Hold hold(LifeOf(*this));
    // Set before the watches run, so a nested Cancel returns at once.
    _isCanceled = true;
    // Starts from the front each time, because OnCancel may remove other watches. Unlinking first
    // keeps a watch from being told twice.
    while (Link* first = _watches.First()) {
        first->Unlink();
        static_cast<CancelWatch*>(first)->OnCancel();
    }
}

/// Fires the token of an object when that dies.
class DestroyWatch final : public DeathWatch {
public:
    explicit DestroyWatch(Object& object) { Attach(object); }
    CancelToken Token() const { return CancelToken(_state); }
    void OnDeath() override {
        // Moved to a local, because the member ends with the watch in the next line.
        const Ptr<CancelState> state = std::move(_state);
        delete this;
        state->Cancel();
    }

private:
    Ptr<CancelState> _state = New<CancelState>(std::vector<CancelToken>());
};

}  // namespace detail

CancelToken Object::DestroyToken() {
    // A dead object can't fire anything later, so its token comes already cancelled.
    if (!_life->IsAlive) {
        const auto fired = New<detail::CancelState>(std::vector<CancelToken>());
        fired->Cancel();
        return CancelToken(fired);
    }
    // Made at the first request and shared by later ones; it deletes itself when the object dies.
    if (!_life->Token) _life->Token = new detail::DestroyWatch(*this);
    return _life->Token->Token();
}

CancelSource::CancelSource(std::initializer_list<CancelToken> parents)
    : _parents(parents), _state(New<detail::CancelState>(_parents)) {}

void CancelSource::Cancel() {
    const Ptr<detail::CancelState> state = _state;  // the source may be renewed or destroyed by what it ends
    state->Cancel();
}

void CancelSource::CancelAfter(double seconds, ClockKind clock) {
    // Bound to the present state: after Renew the timer still aims at the old one and leaves the
    // new token alone.
    After(seconds, Bind<&detail::CancelState::Cancel>(_state.Get()), clock);
}

CancelToken CancelSource::Renew() {
    const Ptr<detail::CancelState> old = std::exchange(_state, New<detail::CancelState>(_parents));
    // Taken before the old state fires, because what that ends may renew or destroy this source.
    const CancelToken renewed = Token();
    old->Cancel();
    return renewed;
}

}  // namespace engine
