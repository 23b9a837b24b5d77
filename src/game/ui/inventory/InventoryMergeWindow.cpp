/*
 * Runs the screen where several inventory items are merged into one better item. The selection
 * lives in _mergeData: Select takes taps from the list and the part slots and leads to Begin, Add,
 * Clear or a removal, after which Redraw brings list, slots, stats, tip and buttons in line with
 * it. The merge itself is left to the merge service, whose events, heard from Show until Hide,
 * empty the selection and ask for a result window. Added or removed items merely set a flag that
 * OnUpdate settles. Construct has to come first, since it fills _services.
 */
#include "game/ui/inventory/InventoryMergeWindow.h"

#include "engine/audio/AudioClip.h"
#include "engine/interface/layout/LayoutPass.h"
#include "game/audio/SoundHandler.h"
#include "game/inventory/IInventoryMergeService.h"
#include "game/inventory/IInventoryUpgradesService.h"
#include "game/inventory/InventoryCatalogue.h"
#include "game/localization/LocalizationService.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/inventory/IInventoryItemViewFactory.h"
#include "game/ui/inventory/InventoryItemLayout.h"
#include "game/ui/inventory/InventoryItemMoveAnimator.h"
#include "game/ui/inventory/InventoryItemView.h"
#include "game/ui/inventory/InventoryMergeItemsLayout.h"
#include "game/ui/inventory/InventoryTabs.h"
#include "game/ui/panels/UpgradeStatDeltaRow.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/animation/SimpleAnimationHelper.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(InventoryMergeSlotView, NoBase, _itemViewParent, _backgroundGlow)
DEFINE_REFLECTION(InventoryMergeWindow, NoBase, _content, _closeButton, _mergeButton, _mergePulse, _partsText,
                  _autoMergeButton, _categorySwitcher, _sortingSwitcher, _itemsLayout, _itemMoveAnimator,
                  _resultSlotView, _slotViews, _tipText, _itemName, _stats, _statTemplate, _bonus, _partSound,
                  _completeSound, _currentSortType)
REGISTER_TYPE(InventoryMergeSlotView);
REGISTER_TYPE(InventoryMergeWindow);

namespace {

// The event type is deduced from the argument, so callers need not spell it twice.
template <class T>
void Raise(const T& event) {
    EventHolder<T>::CallEvent(event);
}

}  // namespace

// A place

InventoryItemView& InventoryMergeSlotView::View() {
    // The view is made on first use and kept until Clear despawns it, so later calls dress the
    // same one. OnSelected is bound here because binding it in ShowItem would add a handler at
    // each redraw and report one tap several times.
    if (!_itemView) {
        _itemView = _itemViewFactory->Create({}, Ref(_itemViewParent->Owner()));
        _itemView->SetSize(_itemViewParent->Size());
        _itemView->OnSelected.Add(Bind(this, [this](const Ref<IInventoryItem>& tapped) { OnTapped(tapped); }));
    }
    return *_itemView;
}
void InventoryMergeSlotView::ShowItem(const Ref<IInventoryItem>& item) {
    _itemViewFactory->Dress(View(), item);
    _itemView->SetSelectButton(true);
}
void InventoryMergeSlotView::ShowWanted(const InventoryItemData& data, InventoryRarity rarity,
                                        const Ptr<Sprite>& kind) {
    _itemViewFactory->Dress(View(), data, rarity);
    _itemView->SetLocked(true);
    // Comes after Dress so that the general picture has the last word over the item's own.
    if (kind) _itemView->SetItemIcon(kind);
}
void InventoryMergeSlotView::Clear() {
    if (_itemView) _itemView->Despawn();
    _itemView = nullptr;
    DisableGlow();
}
void InventoryMergeSlotView::SetGlow(const Color& color) {
    _backgroundGlow->SetColor(color);
    // RedrawSlots sets the glow again and again; asking for the active state first keeps the
    // appearing animation from starting over while it is lit.
    if (!_backgroundGlow->Owner().IsActiveSelf()) SetActiveWithAnimation(_backgroundGlow);
}

// Open and closed

void InventoryMergeWindow::OnWake() {
    // Closing is only announced here; the window stays open until Hide is called.
    _closeButton->Subscribe(Bind([] { Raise(InventoryEvents::Windows::OnMergeWindowClose{}); }));
    // The selection is not emptied here but on OnMerged, so without that event the chosen parts
    // stay where they are.
    _mergeButton->Subscribe(Bind(this, [this] { _services->Merges.MergeItems(_mergeData); }));
    _autoMergeButton->Subscribe(Bind(this, [this] { _services->Merges.AutoMergeItems(); }));
    _itemsLayout->OnTapped.Add(Bind<&InventoryMergeWindow::Select>(this));
    _resultSlotView->OnTapped.Add(Bind(this, [this](const Ref<IInventoryItem>& item) {
        _services->Messages.Publish(InventoryItemPreviewWindowOpenMessage{item->ID(), item->Rarity()});
    }));
    // The slots share Select with the list, so a tap on a part means the same in both.
    for (const Ref<InventoryMergeSlotView>& slot : _slotViews) {
        slot->OnTapped.Add(Bind<&InventoryMergeWindow::Select>(this));
    }
}

void InventoryMergeWindow::Show(InventoryCategory category) {
    // Subscribing belongs to the change from hidden to shown: a second Show while open would
    // otherwise hear each event twice. OpenPage still runs then and drops the current selection.
    if (!std::exchange(_isShowing, true)) {
        Listen();
        SetActiveWithAnimation(_content);
        _sortingSwitcher->SelectTab(_currentSortType);
    }
    OpenPage(category);
}

void InventoryMergeWindow::Hide() {
    // A second Hide ends here and raises no OnChanged. The widgets are not redrawn below; the next
    // Show does that through OpenPage.
    if (!std::exchange(_isShowing, false)) return;
    _subscriptions.Clear();
    _itemMoveAnimator->Complete();
    _mergeData.Clear();
    SetInactiveWithAnimation(_content);
    OnChanged();
}

void InventoryMergeWindow::Listen() {
    using Sorting = InventoryEvents::Sorting;
    // Three parts removed and one result added make four events, but they set the same flag and
    // lead to one redraw in OnUpdate.
    const auto redrawLater = Bind(this, [this] { _isStale = true; });
    _subscriptions.Hear<InventoryEvents::Items::OnAdded>(redrawLater);
    _subscriptions.Hear<InventoryEvents::Items::OnRemoved>(redrawLater);
    _subscriptions.Hear<Merges::OnMerged>(Bind(this, [this](const Merges::OnMerged& event) {
        // Clear goes first, so the used-up parts have left this window by the time the result
        // window is asked for.
        Clear();
        Raise(InventoryEvents::Windows::OnMergeResultWindowOpen{event.ResultItem});
    }));
    _subscriptions.Hear<Merges::OnAutoMerged>(Bind(this, [this](const Merges::OnAutoMerged& event) {
        Clear();
        if (!event.ResultItems.empty()) Raise(InventoryEvents::Windows::OnAutoMergeResultWindowOpen{event.ResultItems});
    }));
    _subscriptions.Hear<Sorting::OnCategoryChanged>(
        Bind(this, [this](const Sorting::OnCategoryChanged& event) { OpenPage(event.Category); }));
    _subscriptions.Hear<Sorting::OnSortingChanged>(Bind(this, [this](const Sorting::OnSortingChanged& event) {
        _currentSortType = event.SortType;
        // Unlike a change of category, a new sorting keeps the chosen parts: only the list is
        // opened again, with the same _mergeData.
        _itemsLayout->Open(_currentCategory, _currentSortType, _mergeData);
    }));
}

void InventoryMergeWindow::OpenPage(InventoryCategory category) {
    _currentCategory = category;
    _categorySwitcher->SelectTab(category);
    // The flight is finished and the selection emptied before the list opens, because Open is
    // handed _mergeData and would otherwise show the parts chosen on the former page.
    _itemMoveAnimator->Complete();
    _mergeData.Clear();
    _itemsLayout->Open(category, _currentSortType, _mergeData);
    Redraw();
}

void InventoryMergeWindow::SetPriorityItems(InventoryItems items) {
    // While hidden the new order is just stored in the list, as Show opens the page anew anyway.
    if (_itemsLayout->SetPriorityItems(std::move(items)) && _isShowing) _itemsLayout->Redraw(_mergeData);
}

// What she chooses

void InventoryMergeWindow::Select(const Ref<IInventoryItem>& item) {
    if (!item) return;
    _itemMoveAnimator->Complete();
    // The order of these tests matters. Begin puts the start item among the parts through Add, so
    // it must be recognised before ContainsItem; otherwise it would be taken out alone and leave
    // parts that were chosen to fit it. An item that fits nothing falls through without a redraw.
    if (_mergeData.IsEmpty()) return Begin(item);
    if (item == _mergeData.StartItem()) return Clear();
    if (_mergeData.ContainsItem(item)) {
        _mergeData.RemoveItem(item);
        return Redraw();
    }
    if (_services->Merges.IsMergeGroupPossible(item, _mergeData)) Add(item);
}

void InventoryMergeWindow::Begin(const Ref<IInventoryItem>& item) {
    const Ptr<IInventoryItem> result = _services->Merges.GetMergeResult(item);
    if (!result) return;  // there is nothing better
    _mergeData.ResultItem = result;
    // The rules are looked up by the rarity of the result, as in PartAt, so place i in Items
    // answers to Parts[i]. A rule with three parts gives three null places; Add then fills one and
    // the counter reads 1/3.
    _mergeData.Items.resize(_services->Catalogue.GetMergeRules(result->Rarity())->Parts.size());
    Add(item);
}

void InventoryMergeWindow::Add(const Ref<IInventoryItem>& item) {
    // Must be read before the redraw below, which may rearrange the list and move the cell the
    // flight starts from.
    const Vector3 from = _itemsLayout->PlaceOf(item);
    _mergeData.AddItem(item);
    Redraw();
    const auto place = static_cast<size_t>(std::ranges::find(_mergeData.Items, item) - _mergeData.Items.begin());
    // A part without a slot view still counts for the merge, but gets neither flight nor sound.
    // With three views that concerns place 3 and up.
    if (place >= _slotViews.size()) return;
    InventoryMergeSlotView& slot = *_slotViews[place];
    // Redraw may have switched slots on, and the target position and size read below are right
    // only once the row is laid out again.
    RebuildNow(*RectOf(*slot.Owner().Parent()));  // the row may have just grown
    // Redraw has already shown the item in its slot. It is turned back into a ghost while its
    // picture flies, and land shows it in full.
    slot.ShowWanted(item->Data(), item->Rarity());
    const auto land = [this] {
        if (!_mergeData.StartItem()) return;  // merged before it arrived
        RedrawSlots();
        Play(_mergeData.HasEmptyItems() ? _partSound : _completeSound);
    };
    _itemMoveAnimator->Animate(item, {from, _itemsLayout->CellSize()}, {slot.Place()->Position(), slot.Place()->Size()},
                               Bind(this, land));
}

void InventoryMergeWindow::Clear() {
    _itemMoveAnimator->Complete();
    _mergeData.Clear();
    Redraw();
}

/// Once a frame, however much has come or gone.
void InventoryMergeWindow::OnUpdate() {
    // The hidden test comes first, so the flag is not used up while the window is closed.
    if (!_isShowing || !std::exchange(_isStale, false)) return;
    // A selection can lack its start item here. RedrawSlots and RedrawStats dereference that item,
    // so the rest is dropped before they run.
    if (!_mergeData.IsEmpty() && !_mergeData.StartItem()) return Clear();
    Redraw();
}

// What it shows

void InventoryMergeWindow::Redraw() {
    // Whatever led here, the redraw covers changes noted so far, so OnUpdate need not repeat it.
    _isStale = false;
    _itemsLayout->Redraw(_mergeData);
    RedrawSlots();
    RedrawStats();
    RedrawTip();
    RedrawButtons();
    // Raised last, so that listeners find the widgets already matching the selection.
    OnChanged();
}

void InventoryMergeWindow::RedrawButtons() {
    const size_t needed = _mergeData.Items.size();
    // With nothing chosen there are no places and thus no empty ones; needed > 0 keeps that from
    // counting as ready.
    const bool isReady = needed > 0 && !_mergeData.HasEmptyItems();
    _autoMergeButton->Owner().SetActive(_mergeData.IsEmpty());
    _mergeButton->Owner().SetActive(!_mergeData.IsEmpty());
    _mergeButton->SetInteractable(isReady);
    _partsText->SetText(Format("{0}/{1}", _mergeData.SelectedItems().size(), needed));
    if (isReady) {
        _mergePulse->PlayAnimation();
    } else {
        _mergePulse->StopAnimation();
        // A pulse stopped halfway could leave the button too large or too small.
        _mergePulse->Owner().Transform().SetLocalScale(Vector3::One);
    }
}

const InventoryMergePartData& InventoryMergeWindow::PartAt(size_t index) const {
    // Needs a chosen result and an index below _mergeData.Items.size(), which Begin took from
    // these same Parts.
    return _services->Catalogue.GetMergeRules(_mergeData.ResultItem->Rarity())->Parts[index];
}
const InventorySlotData* InventoryMergeWindow::PlaceOfAny(const InventoryMergePartData& part) const {
    const bool isAny = std::ranges::count(part.Rules, InventoryMergeRule::ItemType) > 0;
    return isAny ? _services->Catalogue.GetSlotData(_mergeData.StartItem()->Data().Type) : nullptr;
}

void InventoryMergeWindow::RedrawSlots() {
    if (_mergeData.IsEmpty()) {
        _resultSlotView->Clear();
    } else {
        // The result is shown from the first part on, not only once the set is complete.
        _resultSlotView->ShowItem(_mergeData.ResultItem);
        if (const auto* rarity = _services->Catalogue.GetRarityData(_mergeData.ResultItem->Rarity().Type)) {
            _resultSlotView->SetGlow(rarity->Color);
        }
    }
    for (size_t i = 0; i < _slotViews.size(); ++i) {
        InventoryMergeSlotView& slot = *_slotViews[i];
        const bool isNeeded = i < _mergeData.Items.size();
        slot.Owner().SetActive(isNeeded);
        if (!isNeeded) {
            slot.Clear();
            continue;
        }
        if (_mergeData.Items[i]) {
            slot.ShowItem(_mergeData.Items[i]);
        } else {
            const InventoryMergePartData& part = PartAt(i);
            const InventorySlotData* place = PlaceOfAny(part);
            // The ghost joins the look of the start item with the rarity the rule asks for; where
            // any item of that type will do, the icon of the place replaces the item's own.
            slot.ShowWanted(_mergeData.StartItem()->Data(), part.Rarity, place ? place->Icon : nullptr);
        }
        const auto* rarity = _services->Catalogue.GetRarityData(_mergeData.StartItem()->Rarity().Type);
        // Part slots glow in the start item's rarity colour once no place is empty; with 2 of 3
        // filled they stay dark.
        _mergeData.HasEmptyItems() || !rarity ? slot.DisableGlow() : slot.SetGlow(rarity->Color);
    }
}

/// From the first part to the result, at the same level of their place.
void InventoryMergeWindow::RedrawStats() {
    _itemName->SetText(_mergeData.IsEmpty() ? "" : _mergeData.ResultItem->Data().ShownName());
    RedrawBonus();
    // An empty list that outlives the call, so that both cases can be bound by reference.
    static const std::vector<InventoryItemStat> none;
    const std::vector<InventoryItemStat>& stats = _mergeData.IsEmpty() ? none : _mergeData.ResultItem->Data().BaseStats;
    // Rows are added but not removed. After an item with four stats, one with two reuses rows 0
    // and 1 and hides the others.
    while (_statRows.size() < stats.size()) {
        _statRows.push_back(_services->Scene.Instantiate(*_statTemplate, {.Parent = _stats}));
    }
    for (size_t i = 0; i < _statRows.size(); ++i) {
        UpgradeStatDeltaRow& row = *_statRows[i];
        const InventoryStatData* look = i < stats.size() ? _services->Catalogue.GetStatData(stats[i].ID) : nullptr;
        if (!look) {
            row.Hide();
            continue;
        }
        const int level = _services->Upgrades.GetUpgradeLevel(_mergeData.ResultItem->Data().Type);
        // The function holds a pointer to the catalogue's entry, not a copy, so that entry must
        // stay in place while the row uses it.
        row.Describe(look->Icon, look->ShownName(), Bind([look](float value) { return look->ValueText(value); }));
        row.Show(_services->Catalogue.GetStatValue(stats[i], level, _mergeData.StartItem()->Rarity()),
                 _services->Catalogue.GetStatValue(stats[i], level, _mergeData.ResultItem->Rarity()));
    }
}

void InventoryMergeWindow::RedrawBonus() {
    const Ptr<IInventoryItem>& result = _mergeData.ResultItem;
    // A bonus is looked for only at level 0 of the result's rarity. A result at level 1 of the
    // same rarity type, or no result, leaves this null and hides the row.
    const Ptr<InventoryItemBonuses> bonuses = result && result->Rarity().Level == 0 ? result->Data().Bonuses : nullptr;
    const InventoryItemRarityStat* gained = nullptr;
    if (bonuses) {
        const auto found = std::ranges::find(bonuses->Stats, result->Rarity().Type, &InventoryItemRarityStat::Rarity);
        if (found != bonuses->Stats.end()) gained = &*found;
    }
    const InventoryStatData* look = gained ? _services->Catalogue.GetStatData(gained->Modifier.StatId) : nullptr;
    _bonus->Owner().SetActive(look != nullptr);
    if (!look) return;
    _bonus->Show(look->Icon, look->ShownName(), look->BonusText(gained->Modifier));
    if (const auto* rarity = _services->Catalogue.GetRarityData(gained->Rarity))
        _bonus->SetRarity(rarity->Color, false);
}

void InventoryMergeWindow::RedrawTip() {
    if (_mergeData.IsEmpty()) {
        return _tipText->SetText(_services->Merges.HasItemsForMerge(_currentCategory)
                                     ? Localization::Text("merge.start", "Choose what to make better")
                                     : Localization::Text("merge.nothing", "Nothing to merge here yet"));
    }
    if (!_mergeData.HasEmptyItems()) return _tipText->SetText(Localization::Text("merge.complete", "All there"));
    const IInventoryItem& start = *_mergeData.StartItem();
    // Points at the first empty place; the test above guarantees that there is one.
    const auto next = static_cast<size_t>(std::ranges::find(_mergeData.Items, nullptr) - _mergeData.Items.begin());
    const InventoryMergePartData& part = PartAt(next);
    const InventoryRarityData* rarity = _services->Catalogue.GetRarityData(part.Rarity.Type);
    const InventorySlotData* place = PlaceOfAny(part);
    // The count covers the empty places together, while rarity and name describe the first of
    // them: with one of three filled it says 2 more and describes the second place. Without rarity
    // data the text falls back to white and an empty rarity name.
    _tipText->SetText(Localization::Text("merge.items", "{0} more: <color=#{1}>{2}</color> {3}",
                                         _mergeData.EmptyItemsCount(), rarity ? rarity->Color.HexRgb() : "FFFFFF",
                                         rarity ? rarity->ShownName(part.Rarity.Level) : "",
                                         place ? place->ShownName() : start.Data().ShownName()));
}

void InventoryMergeWindow::Play(const Ptr<AudioClip>& sound) {
    // The sound handler is optional; without it the window is silent.
    if (_services->Sounds) _services->Sounds->PlayGeneral(sound);
}

}  // namespace game
