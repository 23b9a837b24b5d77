/*
 * Keeps a hash table with linear probing, in which a removal closes the gap instead of leaving a
 * mark, so a search may stop at the first free slot.
 */
#include "engine/data/OrderedEntries.h"

namespace engine::detail {

void PlaceTable::Append(size_t hash, uint32_t place) {
    // Place 16 is the 17th entry and needs 34 slots, so 32 become 64.
    if (_slots.size() < 2 * (static_cast<size_t>(place) + 1)) {
        const std::vector<Slot> old = std::exchange(_slots, std::vector<Slot>(std::max<size_t>(32, _slots.size() * 2)));
        for (const Slot& slot : old) {
            if (slot.Place != None) Place(slot);
        }
    }
    Place({Mixed(hash), place});
}

void PlaceTable::Place(Slot slot) {
    size_t i = slot.Hash & Mask();
    while (_slots[i].Place != None) i = (i + 1) & Mask();
    _slots[i] = slot;
}

void PlaceTable::Remove(size_t hash, uint32_t place) {
    size_t gap = Mixed(hash) & Mask();
    while (_slots[gap].Place != place) gap = (gap + 1) & Mask();
    // Whoever stands behind the gap only because the way to its own slot led through it moves up.
    for (size_t i = (gap + 1) & Mask(); _slots[i].Place != None; i = (i + 1) & Mask()) {
        // With the gap at 5, an entry at 7 whose home is 6 stays (1 < 2); one whose home is 5
        // moves.
        const size_t wayFromHome = (i - _slots[i].Hash) & Mask();
        if (wayFromHome < ((i - gap) & Mask())) continue;
        _slots[gap] = _slots[i];
        gap = i;
    }
    _slots[gap] = {};
    for (Slot& slot : _slots) {
        if (slot.Place != None && slot.Place > place) --slot.Place;
    }
}

}  // namespace engine::detail
