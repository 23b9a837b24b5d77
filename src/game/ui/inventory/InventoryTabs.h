#pragma once

#include "game/inventory/InventoryTypes.h"

namespace game {

class IInventoryService;

/// One of several buttons, of which one is chosen.
class InventoryTab final : public Component {
public:
    Event<InventoryTab&> OnSelected;
    void SetSelected(bool isSelected);

    void OnWake() override;
    DECLARE_REFLECTION(InventoryTab)

private:
    Ref<BaseButton> _selectButton;
    Ref<SceneObject> _selected;  // seen while it is chosen
};

/// The pages that are open to her. A press raises InventoryEvents::Sorting::OnCategoryChanged.
class InventoryCategorySwitcher final : public Component {
public:
    void Construct(IInventoryService& inventory) { _inventory = &inventory; }
    /// Without an event.
    void SelectTab(InventoryCategory category);
    /// For lessons, which point at it. None for a page without a tab.
    Ref<InventoryTab> GetTab(InventoryCategory category) const;

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override { _subscriptions.Clear(); }
    DECLARE_REFLECTION(InventoryCategorySwitcher)

private:
    struct TabSettings {
        InventoryCategory Category = InventoryCategory::None;
        Ref<InventoryTab> Tab;
        DECLARE_REFLECTION(TabSettings)
    };
    void ShowOpenPages();

    std::vector<TabSettings> _tabSettings;
    IInventoryService* _inventory = nullptr;
    Subscriptions _subscriptions;
};

/// Says in which order things are shown, and unfolds the other ones. A choice raises
/// InventoryEvents::Sorting::OnSortingChanged.
class InventorySortingSwitcher final : public Component {
public:
    /// Without an event.
    void SelectTab(InventorySortType sortType);

    void OnWake() override;
    void OnDisable() override;
    DECLARE_REFLECTION(InventorySortingSwitcher)

private:
    struct TabSettings {
        InventorySortType SortType = InventorySortType::None;
        Ref<InventoryTab> Tab;
        DECLARE_REFLECTION(TabSettings)
    };
    void Unfold(bool isUnfolded);

    Ref<BaseButton> _openButton;
    Ref<Label> _currentText;
    Ref<SceneObject> _choices;
    std::vector<TabSettings> _tabSettings;
};

}  // namespace game
