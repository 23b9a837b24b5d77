/*
 * Inventory lessons look again and again at which window is open and point the hand at the next
 * press from there. Watch calls Look, which completes the step or leads on; LeadOn provides what
 * is lacking, asks Next for a press, then marks the element and points at it. Next picks the
 * window, and the steps override the answer for the windows they care about, falling back on
 * closing the others. Merges and gifts are remembered as milestones under the task's ID.
 */
#include "game/tasks/steps/InventorySubtasks.h"

#include "game/economy/IMilestonesService.h"
#include "game/economy/payment/PayData.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/inventory/IInventoryService.h"
#include "game/inventory/IInventoryUpgradesService.h"
#include "game/inventory/InventoryEvents.h"
#include "game/ui/inventory/IInventoryWindowsProvider.h"
#include "game/ui/inventory/InventoryItemWindow.h"
#include "game/ui/inventory/InventoryItemsLayout.h"
#include "game/ui/inventory/InventoryMergeItemsLayout.h"
#include "game/ui/inventory/InventoryMergeWindow.h"
#include "game/ui/inventory/InventoryResultWindows.h"
#include "game/ui/inventory/InventorySlotsLayout.h"
#include "game/ui/inventory/InventoryTabs.h"
#include "game/ui/inventory/InventoryWindow.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

namespace {

template <class Window>
bool IsShown(const Ref<Window>& window) {
    return window && window->IsShowing();
}

// A missing component gives an empty object, so callers can pass on a button or tab that isn't
// there.
Ref<SceneObject> ObjectOf(const Ref<Component>& component) {
    return component ? Ref<SceneObject>(component->Owner()) : Ref<SceneObject>();
}

}  // namespace

InventoryLesson::InventoryLesson(Container& container, InventoryTaskTutorialData tutorial)
    : Windows(container.Resolve<IInventoryWindowsProvider>()),
      Inventory(container.Resolve<IInventoryService>()),
      Upgrades(container.Resolve<IInventoryUpgradesService>()),
      Resources(container.Resolve<IResourcesService>()),
      Milestones(container.Resolve<IMilestonesService>()),
      Tutorials(container.Resolve<ITutorialProvider>()),
      Parts(container.Resolve<ITutorialRegistry>()),
      Tutorial(std::move(tutorial)) {}

// ---- What all of them do

Task<> InventorySubtask::Watch() {
    // Windows, pages and items are polled ten times a second rather than followed by events. The
    // unscaled clock keeps this going while game time is slowed or stopped. The loop ends when the
    // step completes or Dispose clears the flag.
    _isWatching = true;
    while (_isWatching && !IsComplete()) {
        Look();
        co_await Seconds(0.1, ClockKind::Unscaled);
    }
}

void InventorySubtask::Dispose() {
    // Cleared first, so that Watch stops at its next check and doesn't put back the mark and
    // priorities removed below.
    _isWatching = false;
    HandSubtask::Dispose();
    _mark.Clear();
    // The layouts outlive the step, so the items it moved to the front are released here. Either
    // window may be missing by now.
    if (const auto window = Lesson.Windows.InventoryWindow()) window->ItemsLayout()->SetPriorityItem({});
    if (const auto window = Lesson.Windows.MergeWindow()) window->SetPriorityItems({});
}

void InventorySubtask::LeadOn() {
    // Provided before the press is chosen, because the choice can depend on it: an upgrade becomes
    // available only when its cost is in hand.
    Provide();
    const Press next = Next();
    _mark.Put(next.Element, next.Name, next.Darkness);
    PointAt(next.Name);
}

bool InventorySubtask::IsAnyWindowOpen() const {
    const IInventoryWindowsProvider& windows = Lesson.Windows;
    return IsShown(windows.InventoryWindow()) || IsShown(windows.MergeWindow());
}

// The order of the checks matters, as several windows can be open at once: results come before the
// item window, then merging, then the inventory itself. With a result shown over the inventory,
// she is first led to close the result. With none of them open, the press is the one that opens
// the inventory.
InventorySubtask::Press InventorySubtask::Next() const {
    const IInventoryWindowsProvider& windows = Lesson.Windows;
    for (const Ref<InventoryResultWindow>& result : std::initializer_list<Ref<InventoryResultWindow>>{
             windows.MergeResultWindow(), windows.AutoMergeResultWindow(), windows.UpgradeResultWindow()}) {
        // Not darkened: what she has made is the lesson's reward.
        if (IsShown(result)) return On(ObjectOf(result->CloseButton()), "inventory_close_result_click", 0);
    }
    if (IsShown(windows.ItemWindow())) return NextOnItem(*windows.ItemWindow());
    if (IsShown(windows.MergeWindow())) return NextInMerge(*windows.MergeWindow());
    if (IsShown(windows.InventoryWindow())) return NextInInventory(*windows.InventoryWindow());
    return {Lesson.Tutorial.openInventoryTutorialID};
}

// Unless a step overrides these, it has no business in the window and leads her out of it.
InventorySubtask::Press InventorySubtask::NextInInventory(InventoryWindow&) const {
    return {Lesson.Tutorial.closeInventoryTutorialID};
}
InventorySubtask::Press InventorySubtask::NextInMerge(InventoryMergeWindow&) const {
    return {Lesson.Tutorial.closeMergeTutorialID};
}
InventorySubtask::Press InventorySubtask::NextOnItem(InventoryItemWindow& window) const {
    return On(ObjectOf(window.CloseButton()), "inventory_close_item_click");
}

// An unset press means that the wanted page is already shown, so callers return the result only if
// it is set. Otherwise the press is the tab of the wanted page.
InventorySubtask::Press InventorySubtask::ToPage(InventoryCategory shown, InventoryCategory wanted,
                                                 const InventoryCategorySwitcher& pages) {
    return shown == wanted ? Press() : On(ObjectOf(pages.GetTab(wanted)), "inventory_page_click");
}

// ---- The steps

InventoryWindowOpenSubtask::InventoryWindowOpenSubtask(const std::string& taskId, const InventoryLesson& lesson)
    : InventorySubtask(taskId, lesson,
                       lesson.Tutorial.enableOpenInventoryMessage ? lesson.Tutorial.openInventoryMessage : "") {}

// Compared by ID, so wearing any copy of the item will do.
bool InventoryItemEquipSubtask::CanAutoComplete() {
    return std::ranges::any_of(Lesson.Inventory.GetEquippedItems(),
                               [this](const Ref<IInventoryItem>& worn) { return worn->ID() == _item->ID; });
}
InventorySubtask::Press InventoryItemEquipSubtask::NextInInventory(InventoryWindow& window) const {
    // The page comes first: until the item's category is shown, nothing in the list is marked.
    const Press page = ToPage(window.CurrentCategory(), _item->Category, *window.CategorySwitcher());
    if (page.IsSet()) return page;
    const InventoryItems items = Lesson.Inventory.GetAllItems();
    const auto found =
        std::ranges::find_if(items, [this](const Ref<IInventoryItem>& item) { return item->ID() == _item->ID; });
    // Without a copy in the inventory there is nothing to press.
    if (found == items.end()) return {};
    // Put forward before it is marked. Though the method is const, this changes the window's
    // layout, and Dispose takes it back.
    window.ItemsLayout()->SetPriorityItem(*found);
    return On(window.ItemsLayout()->Mark(*found), "item_click_" + _item->ID);
}
InventorySubtask::Press InventoryItemEquipSubtask::NextOnItem(InventoryItemWindow& window) const {
    const Ref<IInventoryItem>& item = window.Item();
    // A preview or another item's window is closed through the base answer; just the meant item
    // leads to the equip button.
    const bool isMeant = item && !window.IsPreviewMode() && item->ID() == _item->ID;
    return isMeant ? Press{Lesson.Tutorial.equipItemTutorialID} : InventorySubtask::NextOnItem(window);
}

// Level 1 is the start, so the step is done from level 2 on.
bool InventoryItemUpgradeSubtask::CanAutoComplete() { return Lesson.Upgrades.GetUpgradeLevel(_place) > 1; }
InventorySubtask::Press InventoryItemUpgradeSubtask::NextInInventory(InventoryWindow& window) const {
    if (!Lesson.Upgrades.IsUpgradeAvailable(_place)) return {};  // she has spent what she was given
    InventoryItems items = Lesson.Inventory.GetAllItems();
    // Only items that fit the place are left. If there are none, the step points at nothing.
    std::erase_if(items, [this](const Ref<IInventoryItem>& item) { return item->Data().Type != _place; });
    if (items.empty()) return {};
    const Ref<IInventoryItem> worn = Lesson.Inventory.GetEquippedItem(_place);
    // The first fitting item stands for the page of them all.
    const Press page = ToPage(window.CurrentCategory(), items.front()->Data().Category, *window.CategorySwitcher());
    if (page.IsSet()) return page;
    // A worn item is reached through its slot; if the place is empty, she is led to the first
    // fitting item in the list, to put it on.
    if (worn) return On(ObjectOf(window.SlotsLayout()->GetView(_place)), Lesson.Tutorial.selectSlotTutorialID);
    window.ItemsLayout()->SetPriorityItem(items.front());
    return On(window.ItemsLayout()->Mark(items.front()), "item_click_" + items.front()->ID());
}
// The item window is used in two stages: an item not yet worn must be equipped, and a worn one is
// then upgraded. When the upgrade can't be had, the press is empty. Previews and items for other
// places are closed.
InventorySubtask::Press InventoryItemUpgradeSubtask::NextOnItem(InventoryItemWindow& window) const {
    const Ref<IInventoryItem>& item = window.Item();
    if (!item || window.IsPreviewMode() || item->Data().Type != _place) return InventorySubtask::NextOnItem(window);
    if (!Lesson.Inventory.IsItemEquipped(item)) return {Lesson.Tutorial.equipItemTutorialID};
    return {Lesson.Upgrades.IsUpgradeAvailable(_place) ? Lesson.Tutorial.upgradeItemTutorialID : ""};
}
// Makes the upgrade affordable, at most once for each task. LeadOn runs this at every look, so the
// milestone is what keeps it from paying again after she has spent the gift elsewhere.
void InventoryItemUpgradeSubtask::Provide() {
    const std::string given = "first_upgrade_paid_" + TaskID();
    if (Lesson.Upgrades.IsUpgradeAvailable(_place) || Lesson.Milestones.IsReached(given)) return;
    // Reached before anything is added, so a look set off by the new resources finds the gift
    // already noted.
    Lesson.Milestones.Reach(given);
    for (const Ptr<IPayData>& entry : Lesson.Upgrades.GetUpgradeCost(_place)) {
        const Ptr<ResourcePayData> cost = Cast<ResourcePayData>(entry);
        // Only the shortfall is given: a cost of 50 with 30 in hand adds 20, and with 60 in hand
        // it adds nothing. Costs that aren't resources count as 0 and are skipped.
        const int missing = cost ? cost->GetAmount() - Lesson.Resources.GetResourceCount(cost->ResourceData()) : 0;
        if (missing > 0) Lesson.Resources.AddResource(cost->ResourceData(), missing);
    }
}

InventoryMergeItemsSubtask::InventoryMergeItemsSubtask(const std::string& taskId, const InventoryLesson& lesson,
                                                       Ptr<InventoryItemData> item)
    : InventorySubtask(taskId, lesson), _item(std::move(item)) {
    using Merge = InventoryEvents::Merge;
    // Heard from construction on, so merges made before the step starts to lead are remembered
    // too. Any merge counts, whichever item it was for.
    const auto remember = [this] { Lesson.Milestones.Reach("merged_in_" + TaskID()); };
    _merges.Hear<Merge::OnMerged>(Bind(this, remember));
    _merges.Hear<Merge::OnAutoMerged>(Bind(this, [remember](const Merge::OnAutoMerged& merged) {
        // An automatic merge that yields nothing doesn't count.
        if (!merged.ResultItems.empty()) remember();
    }));
}
// Needs just the milestones and a task ID, so it can be asked without building the step, which
// would start to listen. The key must stay the same as the one reached in the constructor.
bool InventoryMergeItemsSubtask::HasMerged(const IMilestonesService& milestones, const std::string& taskId) {
    return milestones.IsReached("merged_in_" + taskId);
}
// Leads through a merge in order: the right page, a wrong start item taken back, then one matching
// item after another until no place is empty, and at last the merge button.
InventorySubtask::Press InventoryMergeItemsSubtask::NextInMerge(InventoryMergeWindow& window) const {
    const Press page = ToPage(window.CurrentCategory(), _item->Category, *window.CategorySwitcher());
    if (page.IsSet()) return page;
    const InventoryMergeData& chosen = window.MergeData();
    const Ref<IInventoryItem> start = chosen.StartItem();
    if (start && start->ID() != _item->ID) {  // it takes all others back with it
        return On(window.ItemsLayout()->Mark(start), "merge_item_back");
    }
    // Both checks are needed: the data must hold a choice and have no gap left before the merge
    // can be applied.
    if (!chosen.IsEmpty() && !chosen.HasEmptyItems()) return {Lesson.Tutorial.applyMergeTutorialID};
    InventoryItems items = Lesson.Inventory.GetAllItems();
    // Both ID and rarity must match, so copies of another rarity are not offered.
    std::erase_if(items, [&](const Ref<IInventoryItem>& item) {
        return item->ID() != _item->ID || item->Rarity() != InventoryRarity{_item->Rarity};
    });
    window.SetPriorityItems(items);
    // Items already chosen are passed over. When the matching copies run out before the places are
    // filled, the press is empty.
    const auto next = std::ranges::find_if(items, [&](const auto& item) { return !chosen.ContainsItem(item); });
    if (next == items.end()) return {};
    // The count of chosen items is part of the name, so it changes as she picks: with one selected
    // it ends in _1, with two in _2.
    const std::string name = Format("merge_item_{0}_{1}", _item->ID, chosen.SelectedItems().size());
    return On(window.ItemsLayout()->Mark(*next), name);
}

}  // namespace game
