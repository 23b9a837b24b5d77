/*
 * Orders the items of one category for display. Sort collects what isn't worn, marks the best
 * improvement for each item type and then orders the entries; SortAll takes worn items too and
 * skips the marking. Both end in Ordered, which builds one key per entry and sorts by it. Marking
 * has to precede ordering, since the marker is part of the key.
 */
#include "game/ui/inventory/InventoryEquipmentItemsSorter.h"

#include "game/inventory/IInventoryService.h"
#include "game/inventory/IInventoryUpgradesService.h"
#include "game/inventory/InventoryCatalogue.h"

namespace game {

namespace {

// Smaller comes first: replacing a weaker worn item, then filling an empty place, then all the
// rest.
int OrderOf(InventoryMarkerType marker) {
    switch (marker) {
        case InventoryMarkerType::Swap:
            return 0;
        case InventoryMarkerType::Equip:
            return 1;
        default:
            return 2;
    }
}

}  // namespace

std::vector<InventoryEquipmentItemsSorter::Entry> InventoryEquipmentItemsSorter::Collect(
    InventoryCategory category) const {
    const InventoryItems worn = _services.Inventory.GetEquippedItems();
    std::vector<Entry> entries;
    for (const Ref<IInventoryItem>& item : _services.Inventory.GetAllItems()) {
        // Worn items are told apart by reference, not by type: a second item of a worn type is
        // still listed.
        if (item->Data().Category == category && std::ranges::find(worn, item) == worn.end()) entries.push_back({item});
    }
    return entries;
}

void InventoryEquipmentItemsSorter::Mark(std::vector<Entry>& entries) const {
    struct Best {
        int Level;
        bool IsPlaceEmpty;
        float Power;  // to be beaten
        Entry* Candidate = nullptr;
    };
    std::map<InventoryItemType, Best> places;
    for (Entry& entry : entries) {
        const InventoryItemType type = entry.Item->Data().Type;
        auto place = places.find(type);
        if (place == places.end()) {
            // The upgrade level belongs to the type, not to the item, so rivals for a place are
            // all measured at the same level and it is looked up once.
            const int level = _services.Upgrades.GetUpgradeLevel(type);
            const Ref<IInventoryItem> worn = _services.Inventory.GetEquippedItem(type);
            // With nothing worn the bar is -1, so that even an item of power 0 can become the
            // candidate.
            const float power = worn ? _services.Catalogue.GetPower(*worn, level) : -1;
            place = places.emplace(type, Best{level, !worn, power}).first;
        }
        Best& best = place->second;
        const float power = _services.Catalogue.GetPower(*entry.Item, best.Level);
        // An equal power doesn't count. If the worn item has 50 and the entries 50, 70 and 70, the
        // first 70 gets the mark.
        if (power <= best.Power) continue;
        best.Power = power;
        // This points into the caller's vector, which must not grow or be reordered until the
        // markers are set below.
        best.Candidate = &entry;
    }
    for (const auto& [type, best] : places) {
        if (!best.Candidate) continue;
        best.Candidate->Marker = best.IsPlaceEmpty ? InventoryMarkerType::Equip : InventoryMarkerType::Swap;
    }
}

std::vector<InventoryEquipmentItemsSorter::Entry> InventoryEquipmentItemsSorter::Sort(
    InventoryCategory category, InventorySortType sortType) const {
    std::vector<Entry> entries = Collect(category);
    Mark(entries);
    return Ordered(entries, sortType);
}

InventoryItems InventoryEquipmentItemsSorter::SortAll(InventoryCategory category, InventorySortType sortType) const {
    std::vector<Entry> entries;
    // Without Mark every entry keeps the marker None, so that part of the key is the same for all
    // and decides nothing.
    for (const Ref<IInventoryItem>& item : _services.Inventory.GetAllItems()) {
        if (item->Data().Category == category) entries.push_back({item});
    }
    InventoryItems items;
    for (const Entry& entry : Ordered(entries, sortType)) items.push_back(entry.Item);
    return items;
}

std::vector<InventoryEquipmentItemsSorter::Entry> InventoryEquipmentItemsSorter::Ordered(
    const std::vector<Entry>& entries, InventorySortType sortType) const {
    // Everything is looked up once for each thing, not with each comparison.
    struct Keyed {
        // Compared from left to right; a later field matters only where all earlier ones are
        // equal.
        std::tuple<bool, int, int, int, int, bool, std::string_view> Key;
        size_t Index;
    };
    const auto sortValue = [&](const InventoryItemData& data) {
        switch (sortType) {
            case InventorySortType::ByType:
                return _services.Catalogue.GetItemTypeOrder(data.Type);
            case InventorySortType::ByLevel:
                // Negated to put high levels first: level 7 becomes -7 and precedes level 3 at -3.
                return -_services.Upgrades.GetUpgradeLevel(data.Type);
            default:
                return 0;
        }
    };
    std::vector<Keyed> order;
    order.reserve(entries.size());
    for (const Entry& entry : entries) {
        const InventoryItemData& data = entry.Item->Data();
        const InventoryRarity rarity = entry.Item->Rarity();
        // False sorts before true, hence the negations: the priority item gets false and leads,
        // and without one all get true. Rarity is negated like the level, so higher orders and
        // levels come first. The unique ID settles what is left, because the sort itself doesn't
        // keep equal entries in their former order.
        order.push_back({{!(_priorityItem && entry.Item == _priorityItem), OrderOf(entry.Marker), sortValue(data),
                          -_services.Catalogue.GetRarityOrder(rarity.Type), -rarity.Level,
                          data.SpecialType != InventorySpecialType::Special, entry.Item->UniqueID()},
                         order.size()});
    }
    std::ranges::sort(order, {}, &Keyed::Key);
    std::vector<Entry> sorted;
    sorted.reserve(entries.size());
    for (const Keyed& place : order) sorted.push_back(entries[place.Index]);
    return sorted;
}

}  // namespace game
