#pragma once

#include "game/inventory/InventoryItem.h"

namespace game {

class InventoryItemView;
class UISpawnItemAnimationWrapper;

/// Makes the pictures of things to wear. They come from the pool: whoever has one gives it back with Despawn.
class IInventoryItemViewFactory {
public:
    virtual ~IInventoryItemViewFactory() = default;

    /// In the middle of its parent.
    virtual Ref<InventoryItemView> Create(const Ref<IInventoryItem>& item, const Ref<SceneObject>& parent) = 0;
    /// Of a thing that nobody has, such as one that may drop.
    virtual Ref<InventoryItemView> Create(const InventoryItemData& data, InventoryRarity rarity,
                                          const Ref<SceneObject>& parent) = 0;
    /// Brought in by a copy of the wrapper, which goes with its parent.
    virtual Ref<InventoryItemView> CreateWrapped(const Ref<IInventoryItem>& item, const Ref<SceneObject>& parent,
                                                 const UISpawnItemAnimationWrapper& wrapper) = 0;
    /// Shows another thing in a view that is there.
    virtual void Dress(InventoryItemView& view, const Ref<IInventoryItem>& item) = 0;
    virtual void Dress(InventoryItemView& view, const InventoryItemData& data, InventoryRarity rarity) = 0;
};

}  // namespace game
