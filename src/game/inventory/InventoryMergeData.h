#pragma once

#include "game/inventory/InventoryItem.h"

namespace game {

/// What a part must have in common with the item that the merge begins with.
enum class InventoryMergeRule { None, ID, ItemType, SpecialType };
REFLECT_ENUM(InventoryMergeRule, None, ID, ItemType, SpecialType);

struct InventoryMergePartData {
    InventoryRarity Rarity;
    std::vector<InventoryMergeRule> Rules;
    REFLECT(InventoryMergePartData, Rarity, Rules)
};

/// What must be given for an item of a rarity. The first part is the item that the merge begins with.
struct InventoryMergeRulesData {
    InventoryRarity Rarity;
    std::vector<InventoryMergePartData> Parts;
    REFLECT(InventoryMergeRulesData, Rarity, Parts)
};

/// A merge that the player puts together.
struct InventoryMergeData {
    Ptr<IInventoryItem> ResultItem;  // null: nothing was chosen yet
    InventoryItems Items;            // a place for each part, null while it is free; the first holds the start item

    bool IsEmpty() const { return !ResultItem; }
    Ref<IInventoryItem> StartItem() const { return Items.empty() ? Ref<IInventoryItem>() : Items.front(); }
    InventoryItems SelectedItems() const;
    int EmptyItemsCount() const;
    bool HasEmptyItems() const { return EmptyItemsCount() > 0; }
    bool ContainsItem(const Ref<IInventoryItem>& item) const;

    /// To the first free place, or to a new one.
    void AddItem(const Ref<IInventoryItem>& item);
    void RemoveItem(const Ref<IInventoryItem>& item);
    void Clear() { *this = {}; }
};

}  // namespace game
