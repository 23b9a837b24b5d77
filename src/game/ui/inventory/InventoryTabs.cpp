/*
 * Turns presses on tabs into inventory events, and marks the tab that is chosen. Each switcher
 * hooks its tabs in OnWake: a button raises its tab's OnSelected, and the switcher's handler
 * raises the category or sorting event from that. The sorting switcher marks the pressed tab
 * itself, while the category switcher leaves the mark to whoever calls SelectTab.
 */
#include "game/ui/inventory/InventoryTabs.h"

#include "game/inventory/IInventoryService.h"
#include "game/inventory/InventoryEvents.h"
#include "game/localization/LocalizationService.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(InventoryTab, NoBase, _selectButton, _selected)
DEFINE_REFLECTION(InventoryCategorySwitcher::TabSettings, NoBase, Category, Tab)
DEFINE_REFLECTION(InventoryCategorySwitcher, NoBase, _tabSettings)
DEFINE_REFLECTION(InventorySortingSwitcher::TabSettings, NoBase, SortType, Tab)
DEFINE_REFLECTION(InventorySortingSwitcher, NoBase, _openButton, _currentText, _choices, _tabSettings)
REGISTER_TYPE(InventoryTab);
REGISTER_TYPE(InventoryCategorySwitcher);
REGISTER_TYPE(InventorySortingSwitcher);

void InventoryTab::OnWake() {
    // OnSelected is raised at the press, so it doesn't matter whether the tab or its switcher
    // wakes first.
    _selectButton->Subscribe(Bind(this, [this] { OnSelected(*this); }));
}
void InventoryTab::SetSelected(bool isSelected) { _selected->SetActive(isSelected); }

// Pages

void InventoryCategorySwitcher::OnWake() {
    for (const TabSettings& settings : _tabSettings) {
        // The category is copied into the handler, which outlives the loop and its reference.
        settings.Tab->OnSelected.Add(Bind(this, [category = settings.Category](InventoryTab&) {
            EventHolder<InventoryEvents::Sorting::OnCategoryChanged>::CallEvent({category});
        }));
    }
}

void InventoryCategorySwitcher::OnEnable() {
    // Unlocks are heard only while this is enabled; the call below catches up with those that came
    // before.
    _subscriptions.Add(_inventory->OnCategoryUnlocked, Bind(this, [this](InventoryCategory) { ShowOpenPages(); }));
    ShowOpenPages();
}

void InventoryCategorySwitcher::ShowOpenPages() {
    for (const TabSettings& settings : _tabSettings) {
        settings.Tab->Owner().SetActive(_inventory->IsCategoryUnlocked(settings.Category));
    }
}

void InventoryCategorySwitcher::SelectTab(InventoryCategory category) {
    // Marks one tab and clears the others in the same pass; a category without a tab leaves none
    // marked.
    for (const TabSettings& settings : _tabSettings) settings.Tab->SetSelected(settings.Category == category);
}

Ref<InventoryTab> InventoryCategorySwitcher::GetTab(InventoryCategory category) const {
    const auto found = std::ranges::find(_tabSettings, category, &TabSettings::Category);
    return found == _tabSettings.end() ? Ref<InventoryTab>() : found->Tab;
}

// Orders

void InventorySortingSwitcher::OnWake() {
    _openButton->Subscribe(Bind(this, [this] { Unfold(!_choices->IsActiveSelf()); }));
    for (const TabSettings& settings : _tabSettings) {
        settings.Tab->OnSelected.Add(Bind(this, [this, sortType = settings.SortType](InventoryTab&) {
            // Mark and text change and the list folds before the event goes out, so listeners find
            // the switcher already settled.
            SelectTab(sortType);
            Unfold(false);
            EventHolder<InventoryEvents::Sorting::OnSortingChanged>::CallEvent({sortType});
        }));
    }
}

// Folded without animation, so it is closed when the switcher is enabled again.
void InventorySortingSwitcher::OnDisable() { _choices->SetActive(false); }

void InventorySortingSwitcher::Unfold(bool isUnfolded) {
    isUnfolded ? SetActiveWithAnimation(_choices) : SetInactiveWithAnimation(_choices);
}

void InventorySortingSwitcher::SelectTab(InventorySortType sortType) {
    for (const TabSettings& settings : _tabSettings) settings.Tab->SetSelected(settings.SortType == sortType);
    _currentText->SetText(Localization::Text(Format("inventory.{0}", sortType), "Quality"));
}

}  // namespace game
