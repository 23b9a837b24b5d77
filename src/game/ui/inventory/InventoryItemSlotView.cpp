/*
 * Shows one equipment place: its type icon while empty, otherwise a view of the item, with level
 * and upgrade sign where the layout has them. SetPlace assigns the type and empties the place,
 * SetItem fills it, and Place gives the position and size that InventoryItemMoveAnimator takes as
 * a stop.
 */
#include "game/ui/inventory/InventoryItemSlotView.h"

#include "game/inventory/InventoryConfigs.h"
#include "game/inventory/InventoryEvents.h"
#include "game/localization/LocalizationService.h"
#include "game/ui/inventory/IInventoryItemViewFactory.h"
#include "game/ui/inventory/InventoryItemView.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"

namespace game {

DEFINE_REFLECTION(InventoryItemSlotView, NoBase, _itemViewParent, _typeIcon, _levelText, _enableOnUpgrade,
                  _levelTextDefaultColor, _levelTextUpgradeColor)
REGISTER_TYPE(InventoryItemSlotView);

InventoryItemMoveAnimator::Stop InventoryItemSlotView::Place() const {
    return {_itemViewParent->Position(), _itemViewParent->Size()};
}

void InventoryItemSlotView::SetPlace(const InventorySlotData& slot) {
    SetItem({});
    _itemType = slot.ItemType;
    _typeIcon->SetSprite(slot.Icon);
}

void InventoryItemSlotView::SetItem(const Ref<IInventoryItem>& item) {
    _typeIcon->Owner().SetActive(!item);
    // Nothing to do for the same item, unless its view is gone; then it is created again.
    if (_item == item && (_itemView || !item)) return;
    _item = item;
    if (!item) {
        if (_itemView) _itemView->Despawn();
        _itemView = nullptr;
        return;
    }
    if (_itemView) {
        // A view that exists is dressed anew, so that OnSelected is subscribed just once, at
        // creation.
        _itemViewFactory->Dress(*_itemView, item);
    } else {
        _itemView = _itemViewFactory->Create(item, Ref(_itemViewParent->Owner()));
        _itemView->SetSize(_itemViewParent->Size());
        _itemView->OnSelected.Add(Bind(this, [](const Ref<IInventoryItem>& selected) {
            EventHolder<InventoryEvents::Items::OnSelected>::CallEvent({selected});
        }));
    }
    _itemView->SetSelectButton(_levelText.IsSet());  // small places only show
}

void InventoryItemSlotView::SetLevel(int level, bool isUpgradeAvailable) {
    // Without a level text the upgrade sign is left alone too.
    if (!_levelText) return;
    _levelText->SetText(Localization::Text("common.level", "Level {0}", level));
    _levelText->SetColor(isUpgradeAvailable ? _levelTextUpgradeColor : _levelTextDefaultColor);
    if (!_enableOnUpgrade) return;
    if (!isUpgradeAvailable) {
        _enableOnUpgrade->SetActive(false);
    } else if (!_enableOnUpgrade->IsActiveSelf()) {
        // Animated only when it goes from hidden to shown; repeated calls don't replay it.
        SetActiveWithAnimation(_enableOnUpgrade);
    }
}

void InventoryItemSlotView::Knock() {
    // A running knock is ended first, so that quick ones don't add up.
    _knock.Kill(true);
    _knock = Tween::PunchScale(*_itemViewParent, Vector3::One * 0.18f, 0.3f, 6, 0.6f).SetUnscaled();
}

// The tween must not outlive the transform it scales.
void InventoryItemSlotView::OnDestroy() { _knock.Kill(); }

}  // namespace game
