#pragma once

#include "game/inventory/InventoryItem.h"

namespace game {

class InventoryCatalogue;
class InventoryRecord;

/// The things that the player has, as the record names them. What is stored but unknown to this version stays in the
/// record, for a version that knows it.
class InventoryStore final {
public:
    InventoryStore(InventoryRecord& record, const InventoryCatalogue& catalogue);

    /// Null for an unknown definition.
    Ptr<IInventoryItem> Make(std::string_view id, InventoryRarity rarity) const;

    InventoryItems All() const;
    Ptr<IInventoryItem> Find(std::string_view uniqueID) const;
    /// False, and a warning, for one that is there already.
    bool Add(const Ptr<IInventoryItem>& item);
    /// Null if it isn't there.
    Ptr<IInventoryItem> Remove(std::string_view uniqueID);

private:
    struct Place {
        Ptr<IInventoryItem> Item;  // null: free
        size_t Entry = 0;          // in the record
    };
    void Load();
    void Keep(const Ptr<IInventoryItem>& item, size_t entry);

    InventoryRecord& _record;
    const InventoryCatalogue& _catalogue;
    std::vector<Place> _places;
    std::vector<size_t> _freePlaces;                            // taken from the end
    std::unordered_map<std::string_view, size_t> _placesByUid;  // the texts are the items' own
};

}  // namespace game
