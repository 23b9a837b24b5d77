#pragma once

#include "game/inventory/InventoryItem.h"

namespace game {

struct InventoryEvents {
    /// On the message bus.
    struct General {
        struct OnFeatureUnlocked {
            bool IsForcedUnlock = false;  // by a developer
        };
    };
    struct Items {
        struct OnEquipped {
            Ref<IInventoryItem> Item;
            bool IsSwapped = false;
        };
        struct OnEquipGroup {
            std::vector<Ref<IInventoryItem>> Items;
        };
        struct OnUnequipped {
            Ref<IInventoryItem> Item;
            bool IsSwapped = false;  // another one takes its place at once
        };
    };
    struct Upgrades {
        struct OnUpgrade {
            Ref<IInventoryItem> Item;
        };
        struct OnAutoUpgrade {
            Ref<IInventoryItem> Item;
            int LevelsCount = 0;
        };
        struct OnUpgradeGroup {
            std::vector<Ref<IInventoryItem>> Items;
        };
    };
    struct Windows {
        struct OnInventoryWindowOpen {
            InventoryCategory Category = InventoryCategory::None;
        };
        /// The window of one item, above that.
        struct OnItemWindowOpen {
            Ref<IInventoryItem> Item;
        };
        struct OnInventoryWindowClose {};
        struct OnAutoMergeResultWindowClose {};  // on the message bus
    };
};

/// On the message bus: asks for the window.
struct InventoryWindowOpenMessage {
    InventoryCategory Category = InventoryCategory::None;
};

}  // namespace game
