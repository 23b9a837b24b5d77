/*
 * Runs the inventory page from showing to hiding, and keeps the picture in step with changes of
 * equipment. Show subscribes to the events and opens a page; Hide and OnDisable undo that.
 * Requests to put on or take off redraw the lists, start flights and leave the event that confirms
 * them in _change, which TellChange raises once, on landing or when FinishChange cuts the flights
 * short. Items that come or go set _isStale, and OnUpdate redraws when nothing is flying.
 */
#include "game/ui/inventory/InventoryWindow.h"

#include "engine/audio/AudioClip.h"
#include "game/audio/SoundHandler.h"
#include "game/inventory/IInventoryService.h"
#include "game/inventory/IInventoryUpgradesService.h"
#include "game/inventory/InventoryAnalytics.h"
#include "game/ui/inventory/InventoryItemMoveAnimator.h"
#include "game/ui/inventory/InventoryItemView.h"
#include "game/ui/inventory/InventoryItemsLayout.h"
#include "game/ui/inventory/InventorySlotsLayout.h"
#include "game/ui/inventory/InventoryTabs.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(InventoryWindow, NoBase, _content, _closeButton, _autoEquipButton, _autoUpgradeButton, _mergeButton,
                  _categorySwitcher, _sortingSwitcher, _itemsLayout, _emptyText, _slotsLayout, _sideSlotsLayout,
                  _itemMoveAnimator, _openSound, _takeSound, _landSound, _takeOffSound, _improveSound, _currentCategory,
                  _currentSortType)
REGISTER_TYPE(InventoryWindow);

namespace {

template <class T>
void Raise(const T& event) {
    EventHolder<T>::CallEvent(event);
}

// Equipment and attachments stand opposite each other; whatever isn't equipment has equipment
// beside it.
InventoryCategory OtherPage(InventoryCategory category) {
    return category == InventoryCategory::Equipment ? InventoryCategory::Attachments : InventoryCategory::Equipment;
}

}  // namespace

void InventoryWindow::OnWake() {
    _closeButton->Subscribe(Bind([] { Raise(InventoryEvents::Windows::OnInventoryWindowClose{}); }));
    _autoEquipButton->Subscribe(Bind(this, [this] { _services->Inventory.AutoEquip(); }));
    _autoUpgradeButton->Subscribe(Bind(this, [this] { _services->Upgrades.AutoUpgrade(InventoryCategory::All); }));
    _mergeButton->Subscribe(Bind([] { Raise(InventoryEvents::Windows::OnMergeWindowOpen{}); }));
}

// Open and closed

void InventoryWindow::Show(InventoryCategory category) {
    // A category that isn't unlocked gives way to the page that was open last, at first Equipment.
    if (!_services->Inventory.IsCategoryUnlocked(category)) category = _currentCategory;
    if (IsShowing()) {
        // Already shown: only the page may change. Going on would take the show and subscribe a
        // second time.
        if (category != _currentCategory) OpenPage(category);
        return;
    }
    _show.Take();
    Listen();
    SetActiveWithAnimation(_content);
    _sortingSwitcher->SelectTab(_currentSortType);
    OpenPage(category);
    Play(_openSound);
    // Still set after a suspended Hide, so the time spent in the other window counts as the same
    // visit.
    if (!_visitStart) _visitStart = Clock::RealTime();
}

void InventoryWindow::Hide(bool isSuspended) {
    if (!IsShowing()) return;
    // Comes first, so flights land and their event goes out before the content starts to
    // disappear.
    FinishChange();
    _subscriptions.Clear();
    _show.Release();
    SetInactiveWithAnimation(_content);
    if (!isSuspended) EndVisit();
}

/// Also with its scene.
void InventoryWindow::OnDisable() {
    // Flights aren't completed here, but the change they were showing is still told, so its
    // listeners don't miss it. A suspended visit ends here too.
    _subscriptions.Clear();
    TellChange();
    _show.Release();
    EndVisit();
}

void InventoryWindow::EndVisit() {
    if (!_visitStart) return;
    // Taking the start out clears it, so Hide followed by OnDisable tracks one session, not two.
    InventoryAnalytics::TrackWindowSession(Clock::RealTime() - *std::exchange(_visitStart, std::nullopt));
}

void InventoryWindow::Listen() {
    using Sorting = InventoryEvents::Sorting;
    using Upgrades = InventoryEvents::Upgrades;
    const auto redrawLater = [this] { _isStale = true; };
    _subscriptions.Hear<Items::OnAdded>(Bind(this, redrawLater));
    _subscriptions.Add(_services->Inventory.OnCategoryUnlocked,
                       Bind(this, [redrawLater](InventoryCategory) { redrawLater(); }));
    _subscriptions.Hear<Items::OnRemoved>(Bind(this, [this] {
        FinishChange();  // it may be on its way
        _isStale = true;
    }));
    _subscriptions.Hear<Items::OnEquipRequest>(Bind<&InventoryWindow::PutOn>(this));
    _subscriptions.Hear<Items::OnEquipGroup>(Bind<&InventoryWindow::PutOnGroup>(this));
    _subscriptions.Hear<Items::OnUnequipRequest>(Bind<&InventoryWindow::TakeOff>(this));
    _subscriptions.Hear<Items::OnSelected>(Bind(
        this, [](const Items::OnSelected& event) { Raise(InventoryEvents::Windows::OnItemWindowOpen{event.Item}); }));
    _subscriptions.Hear<Upgrades::OnUpgrade>(Bind<&InventoryWindow::ShowUpgrades>(this));
    _subscriptions.Hear<Upgrades::OnAutoUpgrade>(Bind<&InventoryWindow::ShowUpgrades>(this));
    _subscriptions.Hear<Upgrades::OnUpgradeGroup>(Bind<&InventoryWindow::ShowUpgrades>(this));
    _subscriptions.Hear<Sorting::OnCategoryChanged>(
        Bind(this, [this](const Sorting::OnCategoryChanged& event) { OpenPage(event.Category); }));
    _subscriptions.Hear<Sorting::OnSortingChanged>(
        Bind(this, [this](const Sorting::OnSortingChanged& event) { SetSorting(event.SortType); }));
}

// What it shows

void InventoryWindow::OpenPage(InventoryCategory category) {
    // Flights hold slots and cells of the page being left, so they land before those are dealt out
    // anew.
    FinishChange();
    const bool isAnother = std::exchange(_currentCategory, category) != category;
    _categorySwitcher->SelectTab(category);
    if (isAnother) {
        _slotsLayout->Owner().SetActive(false);
        SetActiveWithAnimation(_slotsLayout);
    }
    _slotsLayout->Open(category);
    _sideSlotsLayout->Open(OtherPage(category));
    // Needs _currentCategory to be the new one already, since it works out the side page from it.
    ShowKnown();
    _itemsLayout->Open(category, _currentSortType);
    _emptyText->SetActive(_itemsLayout->IsEmpty());
    _isStale = false;
}

void InventoryWindow::ShowKnown() {
    _sideSlotsLayout->Owner().SetActive(_services->Inventory.IsCategoryUnlocked(OtherPage(_currentCategory)));
    _mergeButton->Owner().SetActive(_services->Inventory.IsCategoryUnlocked(InventoryCategory::Merge));
}

void InventoryWindow::SetSorting(InventorySortType sortType) {
    _currentSortType = sortType;
    _itemsLayout->SetSortType(sortType);
}

void InventoryWindow::ShowUpgrades() {
    // The slots are drawn at once, so that a better place knocks along with the sound; the list
    // can wait for OnUpdate.
    _slotsLayout->Redraw();
    _isStale = true;  // the page may be sorted by level
    Play(_improveSound);
}

/// Once a frame, however much has come or gone.
void InventoryWindow::OnUpdate() {
    // A redraw in mid-flight would fill slots and cells that are kept empty for what is still on
    // its way, so the flag waits until all has landed.
    if (_isStale && IsShowing() && !_itemMoveAnimator->IsMoving()) RedrawAll();
}

void InventoryWindow::RedrawAll() {
    _isStale = false;
    _itemsLayout->Redraw();
    _emptyText->SetActive(_itemsLayout->IsEmpty());
    _slotsLayout->Redraw();
    _sideSlotsLayout->Redraw();
    ShowKnown();
}

// What she puts on and takes off

void InventoryWindow::PutOn(const Items::OnEquipRequest& request) {
    // Must come before _change is set: it tells the change before this one, which would otherwise
    // be overwritten and never told.
    BeginChange();
    _change = Bind(this, [request] { Raise(Items::OnEquipped{request.Item, request.IsSwapped}); });
    Exchange({request.Item});
}

void InventoryWindow::PutOnGroup(const Items::OnEquipGroup& group) {
    BeginChange();
    // A group leaves no event of its own in _change, so its landings have none to raise for it.
    Exchange(group.Items);
}

void InventoryWindow::TakeOff(const Items::OnUnequipRequest& request) {
    BeginChange();
    if (!_services->Inventory.GetItem(request.Item->UniqueID())) return;  // thrown away: the inventory tells it itself
    if (request.IsSwapped) {
        // First half of a swap. The old item waits in _replaced and is told at once; its flight
        // home starts in Exchange, when the new item is put on.
        _replaced.push_back(request.Item);
        return Raise(Items::OnUnequipped{request.Item, true});
    }
    _change = Bind(this, [request] { Raise(Items::OnUnequipped{request.Item, false}); });
    const Ref<InventoryItemSlotView> slot = _slotsLayout->GetView(request.Item->Data().Type);
    _sideSlotsLayout->Redraw();
    // Its place isn't on this page, so nothing can fly and the change is told right away.
    if (!slot) return TellChange();
    // Drawn before the flight, because FlyHome looks up the item's cell as its goal and hides the
    // view there.
    _itemsLayout->Redraw();
    _emptyText->SetActive(false);
    FlyHome(request.Item, slot);
    slot->SetItem({});
    Play(_takeOffSound);
}

void InventoryWindow::Exchange(const InventoryItems& items) {
    // Emptied here, so that the next BeginChange finishes earlier flights again instead of taking
    // itself for the second half of a swap.
    const InventoryItems replaced = std::exchange(_replaced, {});
    std::vector<Vector3> places;
    // Read before the redraw below, after which the items may have no cell to start from.
    for (const Ref<IInventoryItem>& item : items) places.push_back(_itemsLayout->PlaceOf(item));
    _itemsLayout->Redraw();
    _sideSlotsLayout->Redraw();
    _emptyText->SetActive(_itemsLayout->IsEmpty());

    for (const Ref<IInventoryItem>& item : replaced) {
        if (const auto slot = _slotsLayout->GetView(item->Data().Type)) FlyHome(item, slot);
    }
    constexpr float DelayPerItem = 0.06f;
    float delay = 0;
    for (size_t i = 0; i < items.size(); ++i) {
        const Ref<InventoryItemSlotView> slot = _slotsLayout->GetView(items[i]->Data().Type);
        // exchange hands over the delay before raising it: three items with places here start at
        // 0, 0.06 and 0.12 s. One without a place uses up no delay.
        if (slot) FlyIn(items[i], slot, places[i], std::exchange(delay, delay + DelayPerItem));
    }
    if (_itemMoveAnimator->IsMoving()) {
        Play(_takeSound);
    } else {
        // Nothing took off, so no landing will tell the change.
        TellChange();
    }
}

void InventoryWindow::FlyIn(const Ref<IInventoryItem>& item, const Ref<InventoryItemSlotView>& slot, Vector3 from,
                            float delay) {
    // Empty while the item is on its way. Landing asks the service again, so the slot shows what
    // is equipped by then, not simply what flew.
    slot->SetItem({});
    const auto land = [this, slot] {
        slot->SetItem(_services->Inventory.GetEquippedItem(slot->ItemType()));
        slot->Knock();
        Play(_landSound);
        TellChange();
        // SetItem alone brings back neither the level nor the sign for a full set; a redraw after
        // the last landing does.
        if (!_itemMoveAnimator->IsMoving()) _slotsLayout->Redraw();
    };
    _itemMoveAnimator->Animate(item, {from, _itemsLayout->CellSize()}, slot->Place(), Bind(this, land), delay);
}

void InventoryWindow::FlyHome(const Ref<IInventoryItem>& item, const Ref<InventoryItemSlotView>& slot) {
    // Hidden until it lands, or the item would be seen in its cell and in the air at once.
    if (const Ref<InventoryItemView> home = _itemsLayout->GetView(item)) home->SetVisible(false);
    const auto land = [this, item] {
        // Looked up again, since the list may have been redrawn during the flight and may no
        // longer have a view for it.
        if (const Ref<InventoryItemView> home = _itemsLayout->GetView(item)) home->Appear();
        TellChange();
    };
    _itemMoveAnimator->Animate(item, slot->Place(), {_itemsLayout->PlaceOf(item), _itemsLayout->CellSize()},
                               Bind(this, land));
}

void InventoryWindow::BeginChange() {
    if (_replaced.empty()) FinishChange();
}
void InventoryWindow::FinishChange() {
    // Landings may tell the change themselves; the call below covers one that has no flight left
    // to do it.
    _itemMoveAnimator->Complete();
    TellChange();
}

void InventoryWindow::TellChange() {
    // Taken out before it is called, so a listener that leads back here can't raise the same
    // change twice.
    if (const Callback tell = std::exchange(_change, {})) tell();
}

void InventoryWindow::Play(const Ptr<AudioClip>& sound) {
    if (_services->Sounds) _services->Sounds->PlayGeneral(sound);
}

}  // namespace game
