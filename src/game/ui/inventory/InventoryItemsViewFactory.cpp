/*
 * Makes item views from one template and dresses them. Each Create takes a view through Take and
 * then calls Dress, which sets every mark anew, because a pooled view still carries what its last
 * screen gave it.
 */
#include "game/ui/inventory/InventoryItemsViewFactory.h"

#include "game/assets/IAssetProvider.h"
#include "game/inventory/InventoryCatalogue.h"
#include "game/ui/inventory/InventoryItemView.h"
#include "game/ui/inventory/UISpawnItemAnimationWrapper.h"
#include "game/ui/toolkit/tweens/DOAnimation.h"

namespace game {

DEFINE_REFLECTION(UISpawnItemAnimationWrapper, NoBase, _animation, _contentRoot)
REGISTER_TYPE(UISpawnItemAnimationWrapper);

Ref<InventoryItemView> InventoryItemsViewFactory::Create(const Ref<IInventoryItem>& item,
                                                         const Ref<SceneObject>& parent) {
    const Ref<InventoryItemView> view = Take(parent);
    Dress(*view, item);
    return view;
}

Ref<InventoryItemView> InventoryItemsViewFactory::Create(const InventoryItemData& data, InventoryRarity rarity,
                                                         const Ref<SceneObject>& parent) {
    const Ref<InventoryItemView> view = Take(parent);
    Dress(*view, data, rarity);
    return view;
}

Ref<InventoryItemView> InventoryItemsViewFactory::CreateWrapped(const Ref<IInventoryItem>& item,
                                                                const Ref<SceneObject>& parent,
                                                                const UISpawnItemAnimationWrapper& wrapper) {
    // The view comes from the pool, but the wrapper around it is instantiated for each call.
    return Create(item, Instantiate(wrapper, {.Parent = parent})->ContentRoot());
}

Ref<InventoryItemView> InventoryItemsViewFactory::Take(const Ref<SceneObject>& parent) {
    // Loaded on first use and kept, so later views skip the asset provider.
    if (!_template) _template = _assets.Load<InventoryItemView>("UI/Inventory/ItemView")->Result();
    const Ref<InventoryItemView> view = Pool::Take(*_template, parent);
    view->SetSize(_template->Rect().Size());  // another window may have made it larger
    _container.Inject(view->Owner());         // the press and its sound
    return view;
}

void InventoryItemsViewFactory::Dress(InventoryItemView& view, const Ref<IInventoryItem>& item) {
    if (item) Dress(view, item->Data(), item->Rarity());
    // Comes last, because the other Dress clears the item. Without an item this is all that
    // happens, and the look stays as it was.
    view.SetItem(item);
}

// For a bare definition: a tap on such a view would report no item. Places or rarities that the
// catalogue doesn't know reach SetLook as null.
void InventoryItemsViewFactory::Dress(InventoryItemView& view, const InventoryItemData& data, InventoryRarity rarity) {
    view.SetLook(data, _catalogue.GetSlotData(data.Type), _catalogue.GetRarityData(rarity.Type), rarity.Level)
        .SetItem({})
        .SetMarker(InventoryMarkerType::None)
        .SetSelectButton(false)
        .SetEquipped(false)
        .SetLocked(false)
        .SetCheckmark(false)
        .SetAngles(false);
}

}  // namespace game
