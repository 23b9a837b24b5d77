#pragma once

#include "game/inventory/InventoryItem.h"

namespace game {

class IInventoryService;
class IInventoryUpgradesService;
class InventoryCatalogue;

/// Puts what she has of a page, and doesn't wear, into the order in which it is shown: first what would make her
/// stronger.
class InventoryEquipmentItemsSorter {
public:
    struct Services : Dependencies {
        IInventoryService& Inventory;
        IInventoryUpgradesService& Upgrades;
        InventoryCatalogue& Catalogue;
    };
    explicit InventoryEquipmentItemsSorter(Services services) : _services(std::move(services)) {}

    struct Entry {
        Ref<IInventoryItem> Item;
        /// For each place at most one thing has one: the best, if it beats what is worn there.
        InventoryMarkerType Marker = InventoryMarkerType::None;
    };
    std::vector<Entry> Sort(InventoryCategory category, InventorySortType sortType) const;
    /// Also what she wears, without marks.
    InventoryItems SortAll(InventoryCategory category, InventorySortType sortType) const;

    /// It stands first, for a lesson that points at it. None: nothing does.
    void SetPriorityItem(const Ref<IInventoryItem>& item) { _priorityItem = item; }

private:
    std::vector<Entry> Collect(InventoryCategory category) const;
    void Mark(std::vector<Entry>& entries) const;
    std::vector<Entry> Ordered(const std::vector<Entry>& entries, InventorySortType sortType) const;

    Services _services;
    Ref<IInventoryItem> _priorityItem;
};

}  // namespace game
