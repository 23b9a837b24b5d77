/*
 * Keeps an ordered handler list in a counted block that walks may share. Adding and removing go
 * through Writable, which copies the block first when a walk still holds it, so a raise in
 * progress goes on over the old entries. Destroying a handler may run code that comes back to the
 * list, so the last copy of a removed one is let go only after the list is in order again.
 */
#include "engine/events/Event.h"

namespace engine::detail {

// The block may be replaced here, so a position found earlier has to be carried across as an
// index, not as an iterator.
std::vector<AnyDelegate>& HandlerList::Writable() {
    if (!_shared) {
        _shared = new Shared;
    } else if (_shared->References > 1) {
        Shared* copy = new Shared{.References = 1, .Handlers = _shared->Handlers};
        Drop(_shared);
        _shared = copy;
    }
    return _shared->Handlers;
}

void HandlerList::Add(AnyDelegate handler) {
    if (!handler) return;
    std::vector<AnyDelegate>& handlers = Writable();
    // Long lists only when they are about to grow: so the dead never outnumber the living for long, and adding stays
    // cheap. Most are short, and keep nothing of a scene that was left.
    constexpr size_t ShortList = 16;
    // A list of 20 with room for 32 skips the sweep; the 33rd entry brings it on.
    if (handlers.size() < ShortList || handlers.size() == handlers.capacity()) {
        // Taken out first and destroyed last: what a dead handler captured may change this list.
        std::vector<AnyDelegate> dead;
        for (AnyDelegate& entry : handlers) {
            if (!entry.IsAlive()) dead.push_back(std::move(entry));
        }
        // Relies on a moved-out delegate testing false.
        std::erase_if(handlers, [](const AnyDelegate& entry) { return !entry; });
        handlers.push_back(std::move(handler));
        return;
    }
    handlers.push_back(std::move(handler));
}

bool HandlerList::AddUnique(AnyDelegate handler) {
    if (_shared && std::ranges::find(_shared->Handlers, handler) != _shared->Handlers.end()) return false;
    Add(std::move(handler));
    return true;
}

void HandlerList::RemoveLast(const AnyDelegate& handler) {
    if (!_shared) return;
    const auto& handlers = _shared->Handlers;
    const auto found = std::find(handlers.rbegin(), handlers.rend(), handler);
    if (found == handlers.rend()) return;
    // Turns the reverse position into a forward one: a match at index 1 of 3 gives 2 - 1 = 1.
    const auto index = handlers.rend() - found - 1;
    const AnyDelegate keep = *found;
    auto& writable = Writable();
    writable.erase(writable.begin() + index);
}

void HandlerList::RemoveFirst(const AnyDelegate& handler) {
    if (!_shared) return;
    const auto found = std::ranges::find(_shared->Handlers, handler);
    if (found == _shared->Handlers.end()) return;
    const auto index = found - _shared->Handlers.begin();
    const AnyDelegate keep = *found;
    auto& writable = Writable();
    writable.erase(writable.begin() + index);
}

void HandlerList::RemoveAll(const AnyDelegate& handler) {
    if (!_shared || std::ranges::find(_shared->Handlers, handler) == _shared->Handlers.end()) return;
    // The argument may be an entry of this very list, which erasing would overwrite during the
    // comparison.
    const AnyDelegate keep = handler;
    std::erase(Writable(), keep);
}

// The member is null before any handler is destroyed, so one that comes back here finds an empty
// list.
void HandlerList::Clear() { Drop(std::exchange(_shared, nullptr)); }

bool HandlerList::IsEmpty() const { return Latest() == nullptr; }

// Points into the block, so whoever calls the handler must hold a Walk meanwhile, as Query does.
const AnyDelegate* HandlerList::Latest() const {
    if (!_shared) return nullptr;
    const auto& handlers = _shared->Handlers;
    const auto found =
        std::find_if(handlers.rbegin(), handlers.rend(), [](const AnyDelegate& h) { return h.IsAlive(); });
    return found == handlers.rend() ? nullptr : &*found;
}

}  // namespace engine::detail
