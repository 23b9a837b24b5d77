#pragma once

#include "game/inventory/InventoryEvents.h"
#include "game/inventory/InventoryMergeData.h"

namespace game {

class IInventoryItemViewFactory;
class IInventoryMergeService;
class IInventoryUpgradesService;
class InventoryCatalogue;
class InventoryCategorySwitcher;
class InventoryItemBonusView;
class InventoryItemMoveAnimator;
class InventoryItemView;
class InventoryMergeItemsLayout;
class InventorySortingSwitcher;
class SimpleAnimationLoopHelper;
class UpgradeStatDeltaRow;
struct InventorySlotData;

/// A place for a part of a merge, or for what comes out. Without a part it shows what is wanted, as a ghost.
class InventoryMergeSlotView final : public Component {
public:
    void Construct(IInventoryItemViewFactory& factory) { _itemViewFactory = &factory; }

    Event<const Ref<IInventoryItem>&> OnTapped;

    const Ref<RectTransform>& Place() const { return _itemViewParent; }
    void ShowItem(const Ref<IInventoryItem>& item);
    /// With its own picture, or with that of all things for the place.
    void ShowWanted(const InventoryItemData& data, InventoryRarity rarity, const Ptr<Sprite>& kind = {});
    void Clear();
    void SetGlow(const Color& color);
    void DisableGlow() { _backgroundGlow->Owner().SetActive(false); }

private:
    InventoryItemView& View();

    Ref<RectTransform> _itemViewParent;
    Ref<Graphic> _backgroundGlow;

    IInventoryItemViewFactory* _itemViewFactory = nullptr;
    Ref<InventoryItemView> _itemView;
    DECLARE_REFLECTION(InventoryMergeSlotView)
};

/// Makes one better thing out of several. She chooses one to begin with, then what fits to it; each part can be taken
/// out again, and the first one takes all others with it.
class InventoryMergeWindow final : public Component {
public:
    struct Services : Dependencies {
        Container& Scene;
        IInventoryMergeService& Merges;
        IInventoryUpgradesService& Upgrades;
        InventoryCatalogue& Catalogue;
        IMessagingService& Messages;
        Optional<SoundHandler> Sounds;
    };
    void Construct(Services services) { _services.emplace(std::move(services)); }

    void Show(InventoryCategory category);
    void Hide();
    bool IsShowing() const { return _isShowing; }
    InventoryCategory CurrentCategory() const { return _currentCategory; }

    // For lessons.
    const InventoryMergeData& MergeData() const { return _mergeData; }
    const Ref<InventoryMergeItemsLayout>& ItemsLayout() const { return _itemsLayout; }
    const Ref<InventoryCategorySwitcher>& CategorySwitcher() const { return _categorySwitcher; }
    /// They stand first among those that fit, for a lesson that points at them.
    void SetPriorityItems(InventoryItems items);
    /// Something else is chosen now, or seen.
    Event<> OnChanged;

    void OnWake() override;
    void OnUpdate() override;

    DECLARE_REFLECTION(InventoryMergeWindow)

private:
    using Merges = InventoryEvents::Merge;

    void Listen();
    void OpenPage(InventoryCategory category);
    void Select(const Ref<IInventoryItem>& item);
    void Begin(const Ref<IInventoryItem>& item);
    void Add(const Ref<IInventoryItem>& item);
    void Clear();

    void Redraw();
    void RedrawButtons();
    void RedrawSlots();
    void RedrawStats();
    void RedrawBonus();
    void RedrawTip();
    /// What belongs there. Without rules there would be no result.
    const InventoryMergePartData& PartAt(size_t index) const;
    /// Where any thing for the same place will do: that place. Null where it must be the same thing.
    const InventorySlotData* PlaceOfAny(const InventoryMergePartData& part) const;
    void Play(const Ptr<AudioClip>& sound);

    Ref<SceneObject> _content;
    Ref<BaseButton> _closeButton;
    Ref<BaseButton> _mergeButton;
    Ref<SimpleAnimationLoopHelper> _mergePulse;  // around the button, while all parts are there
    Ref<Label> _partsText;                       // "2/3"
    Ref<BaseButton> _autoMergeButton;
    Ref<InventoryCategorySwitcher> _categorySwitcher;
    Ref<InventorySortingSwitcher> _sortingSwitcher;
    Ref<InventoryMergeItemsLayout> _itemsLayout;
    Ref<InventoryItemMoveAnimator> _itemMoveAnimator;
    Ref<InventoryMergeSlotView> _resultSlotView;
    std::vector<Ref<InventoryMergeSlotView>> _slotViews;
    Ref<Label> _tipText;
    Ref<Label> _itemName;
    Ref<SceneObject> _stats;
    Ptr<UpgradeStatDeltaRow> _statTemplate;
    Ref<InventoryItemBonusView> _bonus;  // that comes with the rarity of the result
    Ptr<AudioClip> _partSound;
    Ptr<AudioClip> _completeSound;
    InventorySortType _currentSortType = InventorySortType::ByQuality;

    std::optional<Services> _services;
    InventoryMergeData _mergeData;
    InventoryCategory _currentCategory = InventoryCategory::Equipment;
    std::vector<Ref<UpgradeStatDeltaRow>> _statRows;
    Subscriptions _subscriptions;
    bool _isShowing = false;
    bool _isStale = false;
};

}  // namespace game
