#pragma once

#include "game/inventory/InventoryItem.h"

namespace game {

/// The player's equipment: what she has, and what of it she wears. Everything is stored at once.
///
/// What changes is told by InventoryEvents. Items belong to the service; who keeps a Ref to one that is merged or
/// removed reads null.
class IInventoryService {
public:
    virtual ~IInventoryService() = default;

    Event<InventoryCategory> OnCategoryUnlocked;

    virtual bool IsFeatureUnlocked() const = 0;
    /// With it comes what everybody begins with. Forced by a developer, it isn't presented to the player.
    virtual void UnlockFeature(bool isForcedUnlock = false) = 0;
    virtual bool IsCategoryUnlocked(InventoryCategory category) const = 0;
    virtual void UnlockCategory(InventoryCategory category) = 0;

    /// In a lasting order: a new thing takes the place of the last one that went.
    virtual InventoryItems GetAllItems() const = 0;
    /// Null for one that she doesn't have.
    virtual Ref<IInventoryItem> GetItem(std::string_view uniqueID) const = 0;
    /// Not yet hers: for previews, and for AddItem. Null for an unknown definition.
    virtual Ptr<IInventoryItem> CreateItem(std::string_view id, InventoryRarity rarity) const = 0;
    virtual void AddItem(const Ptr<IInventoryItem>& item) = 0;
    /// Makes one in the definition's own rarity.
    virtual Ref<IInventoryItem> AddItem(const InventoryItemData& data) = 0;
    /// Any definition of all.
    virtual Ref<IInventoryItem> AddRandomItem(InventoryRarity rarity) = 0;
    virtual InventoryItems AddRandomItems(int count, InventoryRarity rarity) = 0;
    virtual void RemoveItem(const Ref<IInventoryItem>& item) = 0;

    // One of each type is worn at most; the one before is taken off.
    virtual void EquipItem(const Ref<IInventoryItem>& item) = 0;
    virtual void EquipItemsGroup(const InventoryItems& items) = 0;
    /// Nothing happens for what isn't worn.
    virtual void UnequipItem(const Ref<IInventoryItem>& item) = 0;
    virtual bool IsItemEquipped(const Ref<IInventoryItem>& item) const = 0;
    /// In the order in which she put them on.
    virtual InventoryItems GetEquippedItems() const = 0;
    /// Null for an empty place.
    virtual Ref<IInventoryItem> GetEquippedItem(InventoryItemType type) const = 0;

    /// The most powerful thing for each place whose category is open.
    virtual void AutoEquip() = 0;
    virtual bool IsAutoEquipAvailable() const = 0;

    // What the player hasn't looked at yet. All: on the pages that are open to her.
    virtual bool HasNewItems(InventoryCategory category = InventoryCategory::All) const = 0;
    /// She looks at them now: from then on they aren't new.
    virtual InventoryItems TakeNewItems(InventoryCategory category) = 0;
    virtual bool HasNewItemMarker(const Ref<IInventoryItem>& item) const = 0;
    virtual void RemoveNewItemMarker(const Ref<IInventoryItem>& item) = 0;
};

}  // namespace game
