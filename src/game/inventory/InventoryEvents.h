#pragma once

#include "engine/data/Enum.h"
#include "engine/objects/Object.h"
#include "game/Engine.h"

#include <vector>

namespace game {

class IInventoryItem;

enum class InventoryCategory { None = 0, All = 1, Merge = 5, Equipment = 10, Attachments = 30, Cheats = 100 };
REFLECT_ENUM(InventoryCategory, None, All, Merge, Equipment, Attachments, Cheats);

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
        struct OnInventoryWindowOpen {};
        struct OnInventoryWindowClose {};
        struct OnAutoMergeResultWindowClose {};  // on the message bus
    };
};

/// On the message bus: asks for the window.
struct InventoryWindowOpenMessage {
    InventoryCategory Category = InventoryCategory::None;
};

}  // namespace game
