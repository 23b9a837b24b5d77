/*
 * Setters for two kinds of list lines, one for stats and one for resources. Each writes straight
 * to its widget and keeps no copy, so a line shows whatever was set last.
 */
#include "game/ui/inventory/InventoryLineViews.h"

#include "game/ui/toolkit/tweens/DOAnimation.h"

namespace game {

DEFINE_REFLECTION(InventoryItemStatView, NoBase, _icon, _infoText, _upgradeInfoText, _enabledOnLocked,
                  _enabledOnUpgrade)
DEFINE_REFLECTION(InventoryResourceView, NoBase, _icon, _infoText, _appear, _delayPerIndex)
REGISTER_TYPE(InventoryItemStatView);
REGISTER_TYPE(InventoryResourceView);

namespace {

// An empty list is fine: a line without such objects simply shows no difference.
void SetAllActive(const std::vector<Ref<SceneObject>>& objects, bool isActive) {
    for (const Ref<SceneObject>& object : objects) object->SetActive(isActive);
}

}  // namespace

InventoryItemStatView& InventoryItemStatView::SetIcon(const Ptr<Sprite>& icon) {
    _icon->SetSprite(icon);
    return *this;
}
InventoryItemStatView& InventoryItemStatView::SetIconColor(const Color& color) {
    _icon->SetColor(color);
    return *this;
}
InventoryItemStatView& InventoryItemStatView::SetText(std::string_view text) {
    _infoText->SetText(text);
    return *this;
}
InventoryItemStatView& InventoryItemStatView::SetTextColor(const Color& color) {
    _infoText->SetColor(color);
    return *this;
}
// Locked and upgrade objects are separate lists, switched independently. An object put in both
// follows whichever setter ran last.
InventoryItemStatView& InventoryItemStatView::SetLocked(bool isLocked) {
    SetAllActive(_enabledOnLocked, isLocked);
    return *this;
}
// The text is written even when no upgrade is available; it is the objects of _enabledOnUpgrade
// that show or hide.
InventoryItemStatView& InventoryItemStatView::SetUpgrade(bool isUpgradeAvailable, std::string_view text) {
    _upgradeInfoText->SetText(text);
    SetAllActive(_enabledOnUpgrade, isUpgradeAvailable);
    return *this;
}
// Leaves the old upgrade text in its label, so showing the upgrade again goes through SetUpgrade,
// which replaces it.
InventoryItemStatView& InventoryItemStatView::RemoveUpgrade() {
    SetAllActive(_enabledOnUpgrade, false);
    return *this;
}

InventoryResourceView& InventoryResourceView::SetIcon(const Ptr<Sprite>& icon) {
    _icon->SetSprite(icon);
    return *this;
}
InventoryResourceView& InventoryResourceView::SetText(std::string_view text) {
    _infoText->SetText(text);
    return *this;
}
// With the default step of 0.05, index 3 and a base delay of 0.2 give 0.35, and index 0 gives just
// the base.
InventoryResourceView& InventoryResourceView::SetIndex(int index, float baseAppearDelay) {
    _appear->SetLoopDelayTime(_delayPerIndex * static_cast<float>(index) + baseAppearDelay);
    return *this;
}

}  // namespace game
