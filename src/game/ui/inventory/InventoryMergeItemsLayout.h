#pragma once

#include "game/inventory/InventoryMergeData.h"
#include "game/ui/inventory/InventoryBaseItemsLayout.h"
#include "game/ui/inventory/InventoryEquipmentItemsSorter.h"

namespace game {

class IInventoryMergeService;

/// Everything she has of a page, also what she wears: first what is chosen, then what fits, then the rest, dark.
class InventoryMergeItemsLayout final : public InventoryBaseItemsLayout {
public:
    void Construct(InventoryEquipmentItemsSorter::Services services, IInventoryMergeService& merges,
                   IInventoryItemViewFactory& factory);

    Event<const Ref<IInventoryItem>&> OnTapped;

    void Open(InventoryCategory category, InventorySortType sortType, const InventoryMergeData& mergeData);
    /// After another choice.
    void Redraw(const InventoryMergeData& mergeData);
    /// False when it knows them already. Else it wants to be drawn anew.
    bool SetPriorityItems(InventoryItems items) { return std::exchange(_priorityItems, items) != items; }

    REFLECT_DERIVED(InventoryMergeItemsLayout, InventoryBaseItemsLayout)

protected:
    IInventoryItemViewFactory& Factory() override { return *_factory; }
    void UpdateView(InventoryItemView& view, size_t index) override;
    void OnSelected(const Ref<IInventoryItem>& item) override { OnTapped(item); }

private:
    void Draw(const InventoryMergeData& mergeData, bool playFade);

    struct Entry {
        bool IsChosen;
        bool IsFitting;
    };

    std::optional<InventoryEquipmentItemsSorter> _itemsSorter;
    IInventoryService* _inventory = nullptr;
    IInventoryMergeService* _merges = nullptr;
    IInventoryItemViewFactory* _factory = nullptr;

    InventoryCategory _category = InventoryCategory::None;
    InventorySortType _sortType = InventorySortType::ByQuality;
    std::vector<Entry> _entries;  // of the things of the page
    bool _isMerging = false;      // something is chosen
    bool _isInviting = false;     // all that a merge needs is there
    InventoryItems _priorityItems;
};

}  // namespace game
