#pragma once

#include "game/inventory/InventoryItem.h"
#include "game/ui/inventory/InventoryItemMoveAnimator.h"

namespace game {

struct InventorySlotData;

/// A place where something is worn, with its level. A tap on what is worn there raises
/// InventoryEvents::Items::OnSelected.
class InventoryItemSlotView final : public Component {
public:
    void Construct(IInventoryItemViewFactory& factory) { _itemViewFactory = &factory; }

    InventoryItemType ItemType() const { return _itemType; }
    const Ref<IInventoryItem>& Item() const { return _item; }
    /// Null while it is empty.
    const Ref<InventoryItemView>& ItemView() const { return _itemView; }
    /// For flights from and to it.
    InventoryItemMoveAnimator::Stop Place() const;

    /// Another place. It begins without anything.
    void SetPlace(const InventorySlotData& slot);
    /// None: the picture of the place.
    void SetItem(const Ref<IInventoryItem>& item);
    void SetLevel(int level, bool isUpgradeAvailable);
    /// Something landed here, or the place has become better.
    void Knock();

    void OnDestroy() override;

    DECLARE_REFLECTION(InventoryItemSlotView)

private:
    Ref<RectTransform> _itemViewParent;
    Ref<Image> _typeIcon;
    Optional<Label> _levelText;  // small places have none
    Optional<SceneObject> _enableOnUpgrade;
    Color _levelTextDefaultColor = Color::White;
    Color _levelTextUpgradeColor = Color::White;

    IInventoryItemViewFactory* _itemViewFactory = nullptr;
    InventoryItemType _itemType = InventoryItemType::None;
    Ref<IInventoryItem> _item;
    Ref<InventoryItemView> _itemView;
    Tween _knock;
};

}  // namespace game
