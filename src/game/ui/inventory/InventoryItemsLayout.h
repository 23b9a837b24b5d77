#pragma once

#include "game/ui/inventory/InventoryBaseItemsLayout.h"
#include "game/ui/inventory/InventoryEquipmentItemsSorter.h"

namespace game {

/// What she has of a page and doesn't wear. A tap raises InventoryEvents::Items::OnSelected.
///
/// What is new counts as seen as soon as its page is shown, and is marked for as long as that stays open.
class InventoryItemsLayout final : public InventoryBaseItemsLayout {
public:
    void Construct(InventoryEquipmentItemsSorter::Services services, IInventoryItemViewFactory& factory);

    /// Another page, or the same again from its beginning.
    void Open(InventoryCategory category, InventorySortType sortType);
    /// After things have come, gone or changed.
    void Redraw();
    void SetSortType(InventorySortType sortType);

    /// It stands first from now on, for a lesson that points at it. None: nothing does.
    void SetPriorityItem(const Ref<IInventoryItem>& item);

    REFLECT_DERIVED(InventoryItemsLayout, InventoryBaseItemsLayout)

protected:
    IInventoryItemViewFactory& Factory() override { return *_factory; }
    void UpdateView(InventoryItemView& view, size_t index) override;
    void OnSelected(const Ref<IInventoryItem>& item) override;

private:
    void Draw(bool playFade);

    std::optional<InventoryEquipmentItemsSorter> _itemsSorter;
    IInventoryService* _inventory = nullptr;
    IInventoryItemViewFactory* _factory = nullptr;

    InventoryCategory _category = InventoryCategory::None;
    InventorySortType _sortType = InventorySortType::ByQuality;
    std::vector<InventoryMarkerType> _markers;  // of the things of the page
    std::unordered_set<Ref<IInventoryItem>> _newItems;
    Ref<IInventoryItem> _priorityItem;
};

}  // namespace game
