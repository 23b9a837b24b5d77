#pragma once

#include "engine/objects/Pool.h"
#include "game/inventory/InventoryItem.h"

namespace game {

struct InventoryRarityData;
struct InventorySlotData;

/// The one picture of a thing to wear, wherever the game shows one. IInventoryItemViewFactory makes and dresses it,
/// without marks and deaf to taps; then its screen says what else there is to tell.
class InventoryItemView final : public Component, public IPoolable {
public:
    /// The player tapped it. Whoever listens is forgotten when the view goes back to the pool.
    Event<const Ref<IInventoryItem>&> OnSelected;

    /// None for a thing that nobody has.
    const Ref<IInventoryItem>& Item() const { return _item; }
    RectTransform& Rect() const;

    // Each gives the view back, so that calls chain.
    InventoryItemView& SetItem(const Ref<IInventoryItem>& item);
    /// Everything that a definition, its place and its rarity tell. Places and rarities may be unknown.
    InventoryItemView& SetLook(const InventoryItemData& data, const InventorySlotData* slot,
                               const InventoryRarityData* rarity, int rarityLevel);
    InventoryItemView& SetItemIcon(const Ptr<Sprite>& icon);
    /// One at a time; None takes it away.
    InventoryItemView& SetMarker(InventoryMarkerType marker);
    InventoryItemView& SetSelectButton(bool canBeTapped);
    InventoryItemView& SetEquipped(bool isEquipped);
    /// Dark: it can't be used here.
    InventoryItemView& SetLocked(bool isLocked);
    /// Chosen, and still to be seen below.
    InventoryItemView& SetCheckmark(bool isChosen);
    /// A shine around it, for a thing that stands alone.
    InventoryItemView& SetAngles(bool isShown);
    InventoryItemView& SetSize(Vector2 size);

    /// Out of sight it still keeps its place.
    InventoryItemView& SetVisible(bool isVisible);

    /// Pops up, in real time.
    void Appear(float delay = 0);
    /// Back to the pool.
    void Despawn();

    void OnWake() override;
    void OnReturned() override;

private:
    void StopAppearing();

    Ref<CanvasGroup> _content;
    Ref<Image> _underlay;
    Ref<Image> _itemIcon;
    Ref<Image> _typeIcon;
    Ref<Image> _backgroundAngles;
    Ref<SceneObject> _rarityLevel;
    Ref<Label> _rarityLevelText;
    Ref<BaseButton> _selectButton;
    Ref<SceneObject> _newItemMarker;
    Ref<SceneObject> _equipItemMarker;
    Ref<SceneObject> _swapItemMarker;
    Ref<SceneObject> _warningMarker;
    Ref<SceneObject> _specialType;
    Ref<SceneObject> _equipped;
    Ref<SceneObject> _locked;
    Ref<SceneObject> _checkmark;

    Ref<IInventoryItem> _item;
    Tween _fade;
    Tween _growth;
    DECLARE_REFLECTION(InventoryItemView)
};

}  // namespace game
