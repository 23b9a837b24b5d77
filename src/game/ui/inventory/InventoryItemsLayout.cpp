/*
 * Lists the unequipped things of a category in the sorter's order and marks them. Each change of
 * page, order or priority ends in Draw, which fills _markers and _newItems and then hands the
 * items to the base layout; UpdateView reads both.
 */
#include "game/ui/inventory/InventoryItemsLayout.h"

#include "game/inventory/IInventoryService.h"
#include "game/inventory/InventoryEvents.h"
#include "game/ui/inventory/InventoryItemView.h"

namespace game {

REGISTER_TYPE(InventoryItemsLayout);

void InventoryItemsLayout::Construct(InventoryEquipmentItemsSorter::Services services,
                                     IInventoryItemViewFactory& factory) {
    // Read before the services are moved into the sorter.
    _inventory = &services.Inventory;
    _itemsSorter.emplace(std::move(services));
    _factory = &factory;
}

void InventoryItemsLayout::Open(InventoryCategory category, InventorySortType sortType) {
    _category = category;
    _sortType = sortType;
    // Marks of the page shown before end here; Redraw and SetSortType keep them.
    _newItems.clear();
    ScrollToTop();
    Draw(true);
}

void InventoryItemsLayout::Redraw() { Draw(false); }

void InventoryItemsLayout::SetSortType(InventorySortType sortType) {
    _sortType = sortType;
    ScrollToTop();
    Draw(false);
}

void InventoryItemsLayout::SetPriorityItem(const Ref<IInventoryItem>& item) {
    if (item == _priorityItem) return;
    _priorityItem = item;
    _itemsSorter->SetPriorityItem(item);
    // While hidden it only remembers the item. The sorter already knows it for the next Draw.
    if (!IsActiveAndEnabled()) return;
    ScrollToTop();
    Draw(false);
}

void InventoryItemsLayout::Draw(bool playFade) {
    InventoryItems items;
    _markers.clear();
    for (const InventoryEquipmentItemsSorter::Entry& entry : _itemsSorter->Sort(_category, _sortType)) {
        items.push_back(entry.Item);
        _markers.push_back(entry.Marker);
    }
    // Added to what earlier draws took, since the inventory hands over new things just once.
    for (const Ref<IInventoryItem>& item : _inventory->TakeNewItems(_category)) _newItems.insert(item);
    ShowItems(std::move(items), playFade);
}

void InventoryItemsLayout::UpdateView(InventoryItemView& view, size_t index) {
    // New hides the sorter's marker, which shows again once a tap has erased the item from
    // _newItems.
    view.SetMarker(_newItems.contains(view.Item()) ? InventoryMarkerType::New : _markers[index]);
}

void InventoryItemsLayout::OnSelected(const Ref<IInventoryItem>& item) {
    if (!item) return;
    if (_newItems.erase(item) > 0) Redraw();
    EventHolder<InventoryEvents::Items::OnSelected>::CallEvent({item});
}

}  // namespace game
