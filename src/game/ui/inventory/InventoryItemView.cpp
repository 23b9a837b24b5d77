/*
 * Fills in a pooled item picture. Look, marks and size go straight to their widgets, and the
 * stored item is what a tap reports: the button raises OnSelected with it. Appear, SetVisible and
 * the return to the pool all work on the alpha and scale of _content, so each goes through
 * StopAppearing before it sets its own state.
 */
#include "game/ui/inventory/InventoryItemView.h"

#include "game/inventory/InventoryConfigs.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(InventoryItemView, NoBase, _content, _underlay, _itemIcon, _typeIcon, _backgroundAngles, _rarityLevel,
                  _rarityLevelText, _selectButton, _newItemMarker, _equipItemMarker, _swapItemMarker, _warningMarker,
                  _specialType, _equipped, _locked, _checkmark)
REGISTER_TYPE(InventoryItemView);

RectTransform& InventoryItemView::Rect() const { return *RectOf(*this); }

void InventoryItemView::OnWake() {
    _selectButton->Subscribe(Bind(this, [this] {
        const Ref<IInventoryItem> item = _item;  // the page may be drawn anew meanwhile, and this show another
        OnSelected(item);
    }));
}

InventoryItemView& InventoryItemView::SetItem(const Ref<IInventoryItem>& item) {
    _item = item;
    return *this;
}

InventoryItemView& InventoryItemView::SetLook(const InventoryItemData& data, const InventorySlotData* slot,
                                              const InventoryRarityData* rarity, int rarityLevel) {
    // An unknown rarity gives white, which leaves the sprites in their own colours.
    const Color color = rarity ? rarity->Color : Color{1, 1, 1, 1};
    _underlay->SetColor(color);
    // Only the colour follows the rarity. The angles keep the alpha they already had.
    _backgroundAngles->SetColor(color.WithAlpha(_backgroundAngles->Alpha()));
    _typeIcon->SetSprite(slot ? slot->Icon : nullptr);
    _typeIcon->Owner().SetActive(slot != nullptr);
    _rarityLevel->SetActive(rarityLevel > 0);
    // Level 2 reads "+2". Level 0 would read "+0", but the object was switched off just above.
    _rarityLevelText->SetText(Format("+{0}", rarityLevel));
    _specialType->SetActive(data.SpecialType == InventorySpecialType::Special);
    // The thing's own picture wins. Without one the icon of its place stands in, and with neither
    // of them SetItemIcon gets null and hides the image.
    return SetItemIcon(data.ItemIcon || !slot ? data.ItemIcon : slot->Icon);
}

InventoryItemView& InventoryItemView::SetItemIcon(const Ptr<Sprite>& icon) {
    _itemIcon->SetSprite(icon);
    _itemIcon->Owner().SetActive(icon != nullptr);  // without a picture it would be a white square
    return *this;
}

InventoryItemView& InventoryItemView::SetMarker(InventoryMarkerType marker) {
    _newItemMarker->SetActive(marker == InventoryMarkerType::New);
    _equipItemMarker->SetActive(marker == InventoryMarkerType::Equip);
    _swapItemMarker->SetActive(marker == InventoryMarkerType::Swap);
    _warningMarker->SetActive(marker == InventoryMarkerType::Warning);
    return *this;
}

InventoryItemView& InventoryItemView::SetSelectButton(bool canBeTapped) {
    _underlay->SetRaycastTarget(canBeTapped);  // else whoever drags it couldn't scroll what it lies in
    return *this;
}
InventoryItemView& InventoryItemView::SetEquipped(bool isEquipped) {
    _equipped->SetActive(isEquipped);
    return *this;
}
InventoryItemView& InventoryItemView::SetLocked(bool isLocked) {
    _locked->SetActive(isLocked);
    return *this;
}
InventoryItemView& InventoryItemView::SetCheckmark(bool isChosen) {
    _checkmark->SetActive(isChosen);
    return *this;
}
InventoryItemView& InventoryItemView::SetAngles(bool isShown) {
    _backgroundAngles->Owner().SetActive(isShown);
    return *this;
}
InventoryItemView& InventoryItemView::SetSize(Vector2 size) {
    Rect().SetSize(size);
    return *this;
}

// Waits unseen at 0.6 of its size, then fades in faster than it grows. With a delay of 0.3 it is
// opaque at 0.42 and has its full size at 0.5, after overshooting a little through OutBack.
void InventoryItemView::Appear(float delay) {
    StopAppearing();
    _content->SetAlpha(0);
    _content->Owner().Transform().SetLocalScale(Vector3::One * 0.6f);
    _fade = Tween::Fade(_content, 1, 0.12f).SetDelay(delay).SetUnscaled();
    _growth = Tween::Scale(_content->Owner().Transform(), 1, 0.2f).SetDelay(delay).SetEase(Ease::OutBack).SetUnscaled();
}

InventoryItemView& InventoryItemView::SetVisible(bool isVisible) {
    // A fade still running would go on to overwrite the alpha set below.
    StopAppearing();
    _content->SetAlpha(isVisible ? 1 : 0);
    return *this;
}

// Puts the scale back but not the alpha, which a killed fade may leave halfway. Its callers set
// the alpha themselves right afterwards.
void InventoryItemView::StopAppearing() {
    _fade.Kill();
    _growth.Kill();
    _content->Owner().Transform().SetLocalScale(Vector3::One);
}

void InventoryItemView::Despawn() { Pool::Return(Ref(this)); }

void InventoryItemView::OnReturned() {
    // Only the listeners go. The button's subscription from OnWake stays, so the next user of the
    // view has just to listen to OnSelected.
    OnSelected.Clear();
    SetVisible(true);
}

}  // namespace game
