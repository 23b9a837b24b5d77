#pragma once

#include "game/inventory/InventoryItem.h"

namespace game {

class InventoryCatalogue;
struct InventoryMergePartData;

/// Finds what can be merged among many things. Equal ones lie on one heap, so thousands take no longer.
class InventoryMergeSearch {
public:
    InventoryMergeSearch(const InventoryCatalogue& catalogue, const InventoryItems& items);

    /// There is a thing for each part of a merge that begins with this one.
    bool HasGroup(const IInventoryItem& start) const { return !Choose(start).empty(); }
    /// Takes them out of the heaps. Empty if one is missing.
    InventoryItems TakeGroup(const IInventoryItem& start);
    /// One of each heap: what can't be merged with it to begin with can't be merged with its equals either.
    std::vector<Ptr<IInventoryItem>> Starts() const;

    static bool Fits(const IInventoryItem& item, const IInventoryItem& start, const InventoryMergePartData& part);

private:
    struct Heap {
        std::vector<std::pair<size_t, Ref<IInventoryItem>>> Items;  // with their place among all
        size_t Taken = 0;                                           // from the beginning
    };
    /// The heap for each part.
    std::vector<size_t> Choose(const IInventoryItem& start) const;

    const InventoryCatalogue& _catalogue;
    std::vector<Heap> _heaps;
};

}  // namespace game
