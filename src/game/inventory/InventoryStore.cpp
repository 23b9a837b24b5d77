/*
 * Keeps the player's items in memory in step with the saved list in the record. The constructor
 * loads that list once, making an item for each entry whose definition the catalogue finds;
 * afterwards Add and Remove change memory and record together. Each item sits in a numbered place
 * that is used again after a removal, and the place remembers the index of its entry in the
 * record. Those indexes hold only while nothing else reorders or shortens the record's list.
 */
#include "game/inventory/InventoryStore.h"

#include "engine/data/Ids.h"
#include "game/inventory/InventoryCatalogue.h"
#include "game/inventory/InventoryRecord.h"

#include <ranges>

namespace game {

namespace {

// Refers to the catalogue's definition instead of copying it, so the definition must outlive the
// item.
class InventoryItem final : public Object, public IInventoryItem {
public:
    InventoryItem(const InventoryItemData& data, InventoryRarity rarity, std::string uniqueID)
        : _data(data), _rarity(rarity), _uniqueID(std::move(uniqueID)) {}
    const std::string& UniqueID() const override { return _uniqueID; }
    const InventoryItemData& Data() const override { return _data; }
    InventoryRarity Rarity() const override { return _rarity; }

private:
    const InventoryItemData& _data;
    InventoryRarity _rarity;
    std::string _uniqueID;
};

/// Of several entries for one thing the last counts. The others would bring it back after it has gone.
void DropDoubles(std::vector<InventoryItemSaveData>& entries) {
    std::unordered_set<std::string> known;
    std::vector<InventoryItemSaveData> single;
    // Walks from the end so that the first entry met for an id is the last one saved: A1, B, A2 is
    // gathered as A2, B and turned back into B, A2. Entries without an id can't be compared and
    // all stay.
    for (InventoryItemSaveData& entry : std::views::reverse(entries)) {
        if (entry.UniqueID.empty() || known.insert(entry.UniqueID).second) single.push_back(std::move(entry));
    }
    std::ranges::reverse(single);
    entries = std::move(single);
}

}  // namespace

InventoryStore::InventoryStore(InventoryRecord& record, const InventoryCatalogue& catalogue)
    : _record(record), _catalogue(catalogue) {
    Load();
}

void InventoryStore::Load() {
    auto& entries = _record->AvailableItems;
    // Must come before the loop, since Keep stores the index of each entry and dropping one later
    // would shift them.
    DropDoubles(entries);
    for (size_t i = 0; i < entries.size(); ++i) {
        const InventoryItemSaveData& entry = entries[i];
        if (entry.UniqueID.empty()) continue;
        const InventoryItemData* data = _catalogue.FindItemData(entry.ID);
        if (!data) {
            Log::Error(
                Format("[InventoryAvailableItemsHandler] Skipping save entry: id='{0}' uid='{1}' — item not found "
                       "in config. Add a migration entry or restore the ItemData asset.",
                       entry.ID, entry.UniqueID));
            continue;
        }
        // The catalogue may answer an old id with a definition of another id. The entry in the
        // record isn't rewritten here.
        if (data->ID != entry.ID) {
            Log::Info(Format("[InventoryItemFactory] Migrated item id '{0}' → '{1}' (uid={2}).", entry.ID, data->ID,
                             entry.UniqueID));
        }
        Keep(New<InventoryItem>(*data, entry.Rarity, entry.UniqueID), i);
    }
}

Ptr<IInventoryItem> InventoryStore::Make(std::string_view id, InventoryRarity rarity) const {
    const InventoryItemData* data = _catalogue.GetItemData(id);
    return data ? New<InventoryItem>(*data, rarity, NewUuid()) : Ptr<IInventoryItem>();
}

void InventoryStore::Keep(const Ptr<IInventoryItem>& item, size_t entry) {
    size_t place = _places.size();
    if (_freePlaces.empty()) {
        _places.emplace_back();
    } else {
        place = _freePlaces.back();
        _freePlaces.pop_back();
    }
    _places[place] = {item, entry};
    // The key is a view of the item's own text, so it stays valid only as long as the place holds
    // the item.
    _placesByUid.emplace(item->UniqueID(), place);
}

// The order is that of the places, so a new item can appear where a removed one was.
InventoryItems InventoryStore::All() const {
    InventoryItems items;
    items.reserve(_places.size());
    for (const Place& place : _places) {
        if (place.Item) items.push_back(place.Item);
    }
    return items;
}

Ptr<IInventoryItem> InventoryStore::Find(std::string_view uniqueID) const {
    const auto found = _placesByUid.find(uniqueID);
    return found == _placesByUid.end() ? nullptr : _places[found->second].Item;
}

bool InventoryStore::Add(const Ptr<IInventoryItem>& item) {
    if (_placesByUid.contains(item->UniqueID())) {
        Log::Warning(Format("AddItem ignored: already exists uid={0} id={1}", item->UniqueID(), item->ID()));
        return false;
    }
    // The index is taken before the entry is appended, when the size is still the position it will
    // get.
    Keep(item, _record->AvailableItems.size());
    _record->AvailableItems.push_back({item->Rarity(), item->UniqueID(), item->ID()});
    return true;
}

Ptr<IInventoryItem> InventoryStore::Remove(std::string_view uniqueID) {
    const auto found = _placesByUid.find(uniqueID);
    if (found == _placesByUid.end()) return nullptr;
    const size_t freed = found->second;
    // This copy keeps the item alive while its key is erased from the map, and is what the caller
    // gets.
    const Place gone = std::exchange(_places[freed], {});
    _placesByUid.erase(found);
    _freePlaces.push_back(freed);

    // The last entry of the record moves into the gap.
    auto& entries = _record->AvailableItems;
    // With entries A, B, C, D, removing B moves D to index 1 and D's place must learn that. If D
    // itself goes, 3 + 1 isn't below 4 and it is just popped.
    if (gone.Entry + 1 < entries.size()) {
        entries[gone.Entry] = std::move(entries.back());
        const auto moved = _placesByUid.find(entries[gone.Entry].UniqueID);
        // The moved entry may have no item, because its definition is unknown or its id is empty.
        // Then no place needs correcting.
        if (moved != _placesByUid.end()) _places[moved->second].Entry = gone.Entry;
    }
    entries.pop_back();
    return gone.Item;
}

}  // namespace game
