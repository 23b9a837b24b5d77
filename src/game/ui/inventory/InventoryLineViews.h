#pragma once

namespace game {

class DOAnimation;

// Lines for lists about equipment that designers may add. Each setter gives the view back, so that calls chain. The
// sheet of a thing and its merging have others: InventoryItemBonusView and UpgradeStatDeltaRow.

/// Says something of a stat, in words.
class InventoryItemStatView final : public Component {
public:
    InventoryItemStatView& SetIcon(const Ptr<Sprite>& icon);
    InventoryItemStatView& SetIconColor(const Color& color);
    InventoryItemStatView& SetText(std::string_view text);
    InventoryItemStatView& SetTextColor(const Color& color);
    InventoryItemStatView& SetLocked(bool isLocked);
    /// What the next upgrade would make of it.
    InventoryItemStatView& SetUpgrade(bool isUpgradeAvailable, std::string_view text);
    InventoryItemStatView& RemoveUpgrade();

private:
    Ref<Image> _icon;
    Ref<Label> _infoText;
    Ref<Label> _upgradeInfoText;
    std::vector<Ref<SceneObject>> _enabledOnLocked;
    std::vector<Ref<SceneObject>> _enabledOnUpgrade;
    DECLARE_REFLECTION(InventoryItemStatView)
};

/// Says something of a resource. Of several, one appears after the other.
class InventoryResourceView final : public Component {
public:
    InventoryResourceView& SetIcon(const Ptr<Sprite>& icon);
    InventoryResourceView& SetText(std::string_view text);
    /// Its place in the list. Before its animation is played.
    InventoryResourceView& SetIndex(int index, float baseAppearDelay = 0);

private:
    Ref<Image> _icon;
    Ref<Label> _infoText;
    Ref<DOAnimation> _appear;
    float _delayPerIndex = 0.05f;
    DECLARE_REFLECTION(InventoryResourceView)
};

}  // namespace game
