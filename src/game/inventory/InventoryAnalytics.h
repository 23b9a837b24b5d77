#pragma once

#include "game/inventory/InventoryItem.h"

namespace game {

/// What the publisher learns of the inventory.
struct InventoryAnalytics {
    static void TrackUpgrade(const IInventoryItem& item, int fromLevel, int toLevel);
    static void TrackEquip(const IInventoryItem& item, bool isSwapped);
    static void TrackUnequip(const IInventoryItem& item);
    static void TrackMerge(const IInventoryItem& result, std::optional<InventoryRarity> source);
    static void TrackAutoMerge(const InventoryItems& results);
    /// How long the window was open.
    static void TrackWindowSession(float seconds);
};

}  // namespace game
