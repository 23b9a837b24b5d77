/*
 * Keeps numbered handlers by kind of event and calls those that match, in the order they were
 * added.
 */
#include "engine/interface/pointer/PointerTrigger.h"

#include "engine/data/TypeRegistry.h"

namespace engine {

REGISTER_TYPE(PointerTrigger);

int PointerTrigger::Add(PointerKind kind, Handler handler) {
    // Numbers start at 1 and aren't reused after a removal.
    _entries.push_back({++_lastNumber, kind, std::move(handler)});
    return _lastNumber;
}

void PointerTrigger::Remove(int entry) {
    std::erase_if(_entries, [&](const Entry& known) { return known.Number == entry; });
}

bool PointerTrigger::Handles(PointerKind kind) const {
    return std::ranges::any_of(_entries, [&](const Entry& entry) { return entry.Kind == kind; });
}

void PointerTrigger::Call(PointerKind kind, const PointerEvent& event) {
    // Handlers may add or remove entries: the copy keeps the loop valid, and such changes count
    // from the next event.
    const std::vector<Entry> entries = _entries;
    for (const Entry& entry : entries) {
        if (entry.Kind == kind) entry.Call(event);
    }
}

}  // namespace engine
