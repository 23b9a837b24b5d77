/*
 * Declares the factory that takes item views from a pool and dresses them by the catalogue. An
 * owned item and a bare definition each have their own way in, and both end in the same Dress for
 * definitions. Views already on screen can be dressed again without being made anew.
 */
#pragma once

#include "game/ui/inventory/IInventoryItemViewFactory.h"

namespace game {

class InventoryCatalogue;

class InventoryItemsViewFactory final : public Object, public IInventoryItemViewFactory {
public:
    InventoryItemsViewFactory(IAssetProvider& assets, Container& container, InventoryCatalogue& catalogue)
        : _assets(assets), _container(container), _catalogue(catalogue) {}

    Ref<InventoryItemView> Create(const Ref<IInventoryItem>& item, const Ref<SceneObject>& parent) override;
    Ref<InventoryItemView> Create(const InventoryItemData& data, InventoryRarity rarity,
                                  const Ref<SceneObject>& parent) override;
    Ref<InventoryItemView> CreateWrapped(const Ref<IInventoryItem>& item, const Ref<SceneObject>& parent,
                                         const UISpawnItemAnimationWrapper& wrapper) override;
    void Dress(InventoryItemView& view, const Ref<IInventoryItem>& item) override;
    void Dress(InventoryItemView& view, const InventoryItemData& data, InventoryRarity rarity) override;

private:
    Ref<InventoryItemView> Take(const Ref<SceneObject>& parent);

    // Held by reference, so all three have to outlive the factory.
    IAssetProvider& _assets;
    Container& _container;
    InventoryCatalogue& _catalogue;
    Ptr<InventoryItemView> _template;  // once the first one was asked for
};

}  // namespace game
