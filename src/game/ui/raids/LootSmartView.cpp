/*
 * Fills loot cells, each of which switches between a resource with a text and an inventory item.
 * The binder hides the whole row first, then hands the loot to the cells in order.
 */
#include "game/ui/raids/LootSmartView.h"

#include "game/economy/resources/ResourceData.h"
#include "game/ui/inventory/IInventoryItemViewFactory.h"
#include "game/ui/inventory/InventoryItemView.h"

namespace game {

DEFINE_REFLECTION(LootSmartView, NoBase, _resourceView, _icon, _countText, _prefix)
REGISTER_TYPE(LootSmartView);

void LootSmartView::Refresh(const Ptr<ResourceData>& resource, int amount) {
    Show(resource, _prefix + std::to_string(amount));
}
void LootSmartView::Refresh(const Ptr<ResourceData>& resource, int amount, int capacity) {
    Show(resource, Format("{0}/{1}", amount, capacity));
}

void LootSmartView::Show(const Ptr<ResourceData>& resource, const std::string& amount) {
    _resourceView->SetActive(true);
    // The item view is only hidden, so the cell can return to it later without building another.
    if (_inventoryItemView) _inventoryItemView->Owner().SetActive(false);
    // Without a resource the icon is emptied, but the amount is still written.
    _icon->SetSprite(resource ? resource->Icon : nullptr);
    _countText->SetText(amount);
}

void LootSmartView::Refresh(const Ref<IInventoryItem>& item) {
    _resourceView->SetActive(false);
    // Built for the first item and dressed anew for later ones. The factory is optional for cells
    // that show resources only; here it is needed.
    if (!_inventoryItemView) {
        _inventoryItemView = _itemViews->Create(item, Ref(Owner()));
        _inventoryItemView->SetSize(RectOf(*this)->Size());
    }
    _inventoryItemView->Owner().SetActive(true);
    _itemViews->Dress(*_inventoryItemView, item);
}

void LootSmartViewBinder::BindLoot(const Views& views, const std::vector<ResourceCapacity>& resources,
                                   const Ref<SceneObject>& emptyView, const InventoryItems& items) {
    HideAll(views);
    ToggleEmpty(emptyView, !resources.empty() || !items.empty());
    auto view = views.begin();
    // Both loops share one position, so items go on where resources ended. With 3 cells, 2
    // resources and 2 items, the third cell gets the first item and the second item is dropped.
    // The arguments choose the overload of Refresh.
    const auto show = [&](const auto&... loot) {
        if (view == views.end()) return;
        (*view)->Owner().SetActive(true);
        (*view++)->Refresh(loot...);
    };
    for (const ResourceCapacity& resource : resources) show(resource.Data, resource.Capacity);
    for (const Ref<IInventoryItem>& item : items) show(item);
}

void LootSmartViewBinder::HideAll(const Views& views) {
    for (const Ref<LootSmartView>& view : views) view->Owner().SetActive(false);
}
void LootSmartViewBinder::ToggleEmpty(const Ref<SceneObject>& emptyView, bool hasAny) {
    if (emptyView) emptyView->SetActive(!hasAny);
}

}  // namespace game
