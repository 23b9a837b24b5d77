#pragma once

#include "game/inventory/InventoryMergeData.h"

namespace game {

/// Makes one thing out of several, of the next rarity.
class IInventoryMergeService {
public:
    virtual ~IInventoryMergeService() = default;

    /// Does nothing without a result, or while a part is missing.
    virtual void MergeItems(const InventoryMergeData& mergeData) = 0;
    /// All that can be merged below the rarity up to which that is nobody's loss. What comes out waits for the next
    /// call.
    virtual void AutoMergeItems() = 0;

    /// What the item would become: a preview, which the player doesn't have. Null when nothing better can be made.
    virtual Ptr<IInventoryItem> GetMergeResult(const Ref<IInventoryItem>& item) const = 0;
    virtual bool HasItemsForMerge(InventoryCategory category = InventoryCategory::All) const = 0;
    virtual bool HasItemsForAutoMerge() const = 0;
    /// She has all that it takes, with this one to begin with.
    virtual bool IsMergePossible(const Ref<IInventoryItem>& item) const = 0;
    /// It fits as the next part.
    virtual bool IsMergeGroupPossible(const Ref<IInventoryItem>& item, const InventoryMergeData& mergeData) const = 0;
};

}  // namespace game
