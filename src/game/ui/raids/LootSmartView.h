#pragma once

#include "game/inventory/InventoryItem.h"

namespace game {

class IInventoryItemViewFactory;
class InventoryItemView;
struct ResourceCapacity;

/// A cell with a piece of loot: its icon and how much of it there is, or a thing to wear.
class LootSmartView final : public Component {
public:
    void Construct(Optional<IInventoryItemViewFactory> itemViews) { _itemViews = itemViews; }

    void Refresh(const Ptr<ResourceData>& resource, int amount);
    /// "12/20"
    void Refresh(const Ptr<ResourceData>& resource, int amount, int capacity);
    void Refresh(const Ref<IInventoryItem>& item);

    DECLARE_REFLECTION(LootSmartView)

private:
    void Show(const Ptr<ResourceData>& resource, const std::string& amount);

    Ref<SceneObject> _resourceView;
    Ref<Image> _icon;
    Ref<Label> _countText;
    std::string _prefix = "x";

    Ref<IInventoryItemViewFactory> _itemViews;
    Ref<InventoryItemView> _inventoryItemView;  // once there was one
};

/// Spreads loot over a row of cells, resources first. What has no cell isn't shown, and cells without loot are hidden.
struct LootSmartViewBinder {
    using Views = std::vector<Ref<LootSmartView>>;

    /// `emptyView`, if there is one, is shown instead when there is nothing.
    static void BindLoot(const Views& views, const std::vector<ResourceCapacity>& resources,
                         const Ref<SceneObject>& emptyView, const InventoryItems& items = {});
    static void HideAll(const Views& views);
    static void ToggleEmpty(const Ref<SceneObject>& emptyView, bool hasAny);
};

}  // namespace game
