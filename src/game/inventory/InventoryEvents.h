#pragma once

#include "engine/data/Enum.h"
#include "game/Engine.h"

namespace game {

enum class InventoryCategory { None = 0, All = 1, Merge = 5, Equipment = 10, Attachments = 30, Cheats = 100 };
REFLECT_ENUM(InventoryCategory, None, All, Merge, Equipment, Attachments, Cheats);

struct InventoryEvents {
    /// On the message bus.
    struct General {
        struct OnFeatureUnlocked {
            bool IsForcedUnlock = false;  // by a developer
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
