/*
 * Declares the merge service, which answers whether items can be merged and carries the merges
 * out. Questions about the whole inventory go through one cached search, and those about
 * auto-merge through a fresh, narrower one.
 */
#pragma once

#include "game/inventory/IInventoryMergeService.h"
#include "game/inventory/InventoryMergeSearch.h"

namespace game {

class IInventoryService;
class InventoryRecord;

class InventoryMergeService final : public Object, public IInventoryMergeService {
public:
    struct Services : Dependencies {
        InventoryRecord& Record;
        InventoryCatalogue& Catalogue;
        IInventoryService& Inventory;
    };
    explicit InventoryMergeService(Services services);

    void MergeItems(const InventoryMergeData& mergeData) override;
    void AutoMergeItems() override;

    Ptr<IInventoryItem> GetMergeResult(const Ref<IInventoryItem>& item) const override;
    bool HasItemsForMerge(InventoryCategory category) const override { return HasAnyGroup(All(), category); }
    bool HasItemsForAutoMerge() const override;
    // A missing item is answered before the search is asked for, so it doesn't cause one to be
    // built.
    bool IsMergePossible(const Ref<IInventoryItem>& item) const override { return item && All().HasGroup(*item); }
    bool IsMergeGroupPossible(const Ref<IInventoryItem>& item, const InventoryMergeData& mergeData) const override;

private:
    /// Windows ask for each cell, so it is kept until something comes or goes.
    const InventoryMergeSearch& All() const;
    InventoryMergeSearch ForAutoMerge() const;
    static bool HasAnyGroup(const InventoryMergeSearch& search, InventoryCategory category = InventoryCategory::All);
    // Expects a complete group: the checks are made by the callers.
    void Merge(const InventoryItems& parts, const Ptr<IInventoryItem>& result);

    Services _services;
    Subscriptions _subscriptions;
    // Mutable because All() fills it from const questions. Empty means that it has to be built
    // again.
    mutable std::optional<InventoryMergeSearch> _all;
};

}  // namespace game
