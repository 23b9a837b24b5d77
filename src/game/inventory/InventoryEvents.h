#pragma once

#include "game/core/Hold.h"
#include "game/inventory/InventoryItem.h"

namespace game {

/// On the static hub, unless something else is told.
struct InventoryEvents {
    struct General {
        /// On the message bus.
        struct OnFeatureUnlocked {
            bool IsForcedUnlock = false;  // by a developer
        };
    };

    /// A change of what she wears is told twice: asked for as it is stored, then done. Her stats, her power, her
    /// looks and her gun follow the second. See EquipmentShow.
    struct Items {
        struct OnEquipRequest {
            Ref<IInventoryItem> Item;
            bool IsSwapped = false;  // it takes the place of another one
        };
        struct OnEquipped {
            Ref<IInventoryItem> Item;
            bool IsSwapped = false;
        };
        struct OnUnequipRequest {
            Ref<IInventoryItem> Item;
            bool IsSwapped = false;  // another one takes its place at once
        };
        struct OnUnequipped {
            Ref<IInventoryItem> Item;
            bool IsSwapped = false;
        };
        /// All at once, without a request for each. What was worn in their places is taken off before.
        struct OnEquipGroup {
            InventoryItems Items;
        };

        /// The player tapped it.
        struct OnSelected {
            Ref<IInventoryItem> Item;
        };
        struct OnAdded {
            Ref<IInventoryItem> Item;
        };
        /// It ends with the call.
        struct OnRemoved {
            Ref<IInventoryItem> Item;
        };
        struct OnNewMarkerRemoved {
            Ref<IInventoryItem> Item;
        };
    };

    struct Merge {
        struct OnMerged {
            Ref<IInventoryItem> ResultItem;
        };
        struct OnAutoMerged {
            InventoryItems ResultItems;  // may be empty
        };
    };

    struct Sorting {
        struct OnSortingChanged {
            InventorySortType SortType = InventorySortType::None;
        };
        struct OnCategoryChanged {
            InventoryCategory Category = InventoryCategory::None;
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
            InventoryItems Items;  // one entry for each step
        };
    };

    struct Windows {
        struct OnInventoryWindowOpen {
            InventoryCategory Category = InventoryCategory::None;
        };
        struct OnInventoryWindowClose {};
        /// The window of one item, above that.
        struct OnItemWindowOpen {
            Ref<IInventoryItem> Item;
        };
        struct OnItemWindowClose {
            Ref<IInventoryItem> Item;
        };
        struct OnMergeWindowOpen {};
        struct OnMergeWindowClose {};
        struct OnMergeResultWindowOpen {
            Ref<IInventoryItem> ResultItem;
        };
        struct OnMergeResultWindowClose {};
        struct OnAutoMergeResultWindowOpen {
            InventoryItems ResultItems;
        };
        struct OnAutoMergeResultWindowClose {};  // on the message bus

        struct OnEquipmentShown : HoldEvent {};
        struct OnEquipmentHidden : HoldEvent {};
    };
};

/// Held by the window that shows how things move to their places, for as long as it is up. Then it raises OnEquipped
/// and OnUnequipped for each request, at the latest before it lets go. Without a holder the inventory does so at once.
using EquipmentShow = Hold<InventoryEvents::Windows::OnEquipmentShown, InventoryEvents::Windows::OnEquipmentHidden>;

/// Tells each place where something was put on or taken off, once it is done.
void HearWorn(Subscriptions& subscriptions, const Delegate<void(InventoryItemType)>& onChanged);

// On the message bus.

/// Asks for the inventory.
struct InventoryWindowOpenMessage {
    InventoryCategory Category = InventoryCategory::None;
};
/// Asks for the window of an item that the player may not have.
struct InventoryItemPreviewWindowOpenMessage {
    std::string ItemId;
    InventoryRarity Rarity;
};

}  // namespace game
