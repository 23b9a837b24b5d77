#pragma once

#include "game/inventory/InventoryEvents.h"

namespace game {

class IInventoryService;
class IInventoryUpgradesService;
class InventoryCategorySwitcher;
class InventoryItemMoveAnimator;
class InventoryItemSlotView;
class InventoryItemsLayout;
class InventorySlotsLayout;
class InventorySortingSwitcher;

/// Where she chooses what she wears: herself, eight places around her, and everything she has found.
///
/// While it is shown, a change of her equipment is done when the thing has landed in its place. Whatever comes next
/// lets it land at once, so nobody ever waits for a flight.
class InventoryWindow final : public Component {
public:
    struct Services : Dependencies {
        IInventoryService& Inventory;
        IInventoryUpgradesService& Upgrades;
        Optional<SoundHandler> Sounds;
    };
    void Construct(Services services) { _services.emplace(std::move(services)); }

    /// None: the page that was open last.
    void Show(InventoryCategory category);
    /// Another window may take its place for a while: the visit goes on then.
    void Hide(bool isSuspended = false);
    bool IsShowing() const { return _show.IsTaken(); }
    InventoryCategory CurrentCategory() const { return _currentCategory; }

    // For lessons, which point at things.
    const Ref<InventoryItemsLayout>& ItemsLayout() const { return _itemsLayout; }
    const Ref<InventoryCategorySwitcher>& CategorySwitcher() const { return _categorySwitcher; }
    const Ref<InventorySlotsLayout>& SlotsLayout() const { return _slotsLayout; }

    void OnWake() override;
    void OnUpdate() override;
    void OnDisable() override;

    DECLARE_REFLECTION(InventoryWindow)

private:
    using Items = InventoryEvents::Items;

    void Listen();
    void OpenPage(InventoryCategory category);
    /// Places and deeds that she knows already.
    void ShowKnown();
    void SetSorting(InventorySortType sortType);
    void ShowUpgrades();
    void RedrawAll();

    void PutOn(const Items::OnEquipRequest& request);
    void PutOnGroup(const Items::OnEquipGroup& group);
    void TakeOff(const Items::OnUnequipRequest& request);
    /// They leave the page for their places, and what was there before comes home.
    void Exchange(const InventoryItems& items);
    void FlyIn(const Ref<IInventoryItem>& item, const Ref<InventoryItemSlotView>& slot, Vector3 from, float delay);
    void FlyHome(const Ref<IInventoryItem>& item, const Ref<InventoryItemSlotView>& slot);
    /// What was under way before lands, unless this is its other half: for a swap, the old things are taken off first.
    void BeginChange();
    /// Everything lands.
    void FinishChange();
    void TellChange();

    void Play(const Ptr<AudioClip>& sound);
    void EndVisit();

    Ref<SceneObject> _content;
    Ref<BaseButton> _closeButton;
    Ref<BaseButton> _autoEquipButton;
    Ref<BaseButton> _autoUpgradeButton;
    Ref<BaseButton> _mergeButton;
    Ref<InventoryCategorySwitcher> _categorySwitcher;
    Ref<InventorySortingSwitcher> _sortingSwitcher;
    Ref<InventoryItemsLayout> _itemsLayout;
    Ref<SceneObject> _emptyText;  // she has nothing more of this page
    Ref<InventorySlotsLayout> _slotsLayout;
    Ref<InventorySlotsLayout> _sideSlotsLayout;
    Ref<InventoryItemMoveAnimator> _itemMoveAnimator;
    Ptr<AudioClip> _openSound;
    Ptr<AudioClip> _takeSound;
    Ptr<AudioClip> _landSound;
    Ptr<AudioClip> _takeOffSound;
    Ptr<AudioClip> _improveSound;
    InventoryCategory _currentCategory = InventoryCategory::Equipment;
    InventorySortType _currentSortType = InventorySortType::ByQuality;

    std::optional<Services> _services;
    EquipmentShow _show{"the inventory"};
    Subscriptions _subscriptions;
    Callback _change;          // that is being shown, and not told yet
    InventoryItems _replaced;  // leave their places for what comes next
    bool _isStale = false;
    std::optional<double> _visitStart;
};

}  // namespace game
