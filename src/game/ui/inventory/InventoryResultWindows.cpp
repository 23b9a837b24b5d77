/*
 * Shows what came of upgrades, a single merge and an automatic merge. The three windows share
 * opening, hiding, sound and the close button through InventoryResultWindow, and each fills its
 * content in its own Show after calling Open. Views and sections are reused between visits, while
 * price tags and automatically merged items are destroyed and built again. The upgrade window
 * hides itself on close; the two merge windows only announce it and wait for Hide.
 */
#include "game/ui/inventory/InventoryResultWindows.h"

#include "engine/animation/particles/InterfaceParticles.h"
#include "engine/audio/AudioClip.h"
#include "engine/interface/layout/GridLayout.h"
#include "game/audio/SoundHandler.h"
#include "game/economy/payment/IPaymentPrefabCreatorService.h"
#include "game/inventory/InventoryCatalogue.h"
#include "game/inventory/InventoryEvents.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/inventory/IInventoryItemViewFactory.h"
#include "game/ui/inventory/InventoryItemView.h"
#include "game/ui/inventory/UISpawnItemAnimationWrapper.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(InventoryResultWindow, NoBase, _content, _closeButton, _openSound)
DEFINE_REFLECTION(InventoryUpgradeResultItemSection, NoBase, _itemViewParent, _nameText, _previousLevelText,
                  _currentLevelText)
DEFINE_REFLECTION(InventoryUpgradeResultWindow, InventoryResultWindow, _sectionsRoot, _sectionTemplate, _totalSpent,
                  _priceTemplate)
DEFINE_REFLECTION(InventoryMergeResultWindow, InventoryResultWindow, _itemViewParent, _itemName, _previousPowerText,
                  _nextPowerText, _rarityColored, _light)
DEFINE_REFLECTION(InventoryAutoMergeResultWindow, InventoryResultWindow, _itemsLayout, _wrapperTemplate,
                  _delayBetweenItemsSpawn)
REGISTER_TYPE(InventoryUpgradeResultItemSection);
// InventoryResultWindow itself is not registered: its OnCloseClick is pure virtual, so it exists
// only as part of a concrete window.
REGISTER_TYPE(InventoryUpgradeResultWindow);
REGISTER_TYPE(InventoryMergeResultWindow);
REGISTER_TYPE(InventoryAutoMergeResultWindow);

// What all of them do

void InventoryResultWindow::Construct(IInventoryItemViewFactory& factory, InventoryCatalogue& allItems,
                                      Optional<SoundHandler> sounds) {
    // The derived windows declare a Construct with other arguments, which hides this one by name.
    // Both have to run, as the windows use pointers from each.
    itemViewFactory = &factory;
    catalogue = &allItems;
    _sounds = sounds;
}

// OnCloseClick is virtual, so the click reaches the version of the concrete window.
void InventoryResultWindow::OnWake() { _closeButton->Subscribe(Bind<&InventoryResultWindow::OnCloseClick>(this)); }

void InventoryResultWindow::Open() {
    // The sound plays at each Open, even if the window is already showing; the animation starts
    // only when it was hidden.
    if (_sounds) _sounds->PlayGeneral(_openSound);
    if (!std::exchange(_isShowing, true)) SetActiveWithAnimation(_content);
}
void InventoryResultWindow::Hide() {
    if (std::exchange(_isShowing, false)) SetInactiveWithAnimation(_content);
}

// Improved

void InventoryUpgradeResultItemSection::Initialize(const InventoryUpgradeItemResult& result,
                                                   IInventoryItemViewFactory& itemViewFactory) {
    // Sections are reused, so a view from an earlier result is dressed anew instead of a second
    // one being created beside it.
    if (_itemView) {
        itemViewFactory.Dress(*_itemView, result.Item);
    } else {
        _itemView = itemViewFactory.Create(result.Item, _itemViewParent);
    }
    _nameText->SetText(result.Item->Data().ShownName());
    _previousLevelText->SetText(Format("{0}", result.PreviousLevel));
    _currentLevelText->SetText(Format("{0}", result.CurrentLevel));
}

void InventoryUpgradeResultWindow::Construct(Container& container, IPaymentPrefabCreatorService& prices) {
    _container = &container;
    _prices = &prices;
}

void InventoryUpgradeResultWindow::Show(const InventoryUpgradeOperationResult& result) {
    // Tested before Open, so that an empty result gives neither sound nor window.
    if (!result.HasChanges()) return;
    Open();
    DestroyChildren(*_totalSpent);
    _prices->CreatePrefabs({Ref<IPaymentPrefab>(_priceTemplate)}, result.TotalSpent, _totalSpent);
    // Sections are added when short and otherwise switched off. After a result with five items,
    // one with two fills sections 0 and 1 and hides 2 to 4.
    while (_sections.size() < result.ChangedItems.size()) {
        _sections.push_back(_container->Instantiate(*_sectionTemplate, {.Parent = _sectionsRoot}));
    }
    for (size_t i = 0; i < _sections.size(); ++i) {
        _sections[i]->Owner().SetActive(i < result.ChangedItems.size());
        if (i < result.ChangedItems.size()) _sections[i]->Initialize(result.ChangedItems[i], *itemViewFactory);
    }
}

// Merged

void InventoryMergeResultWindow::Show(const Ref<IInventoryItem>& resultItem) {
    Open();
    if (_itemView) {
        itemViewFactory->Dress(*_itemView, resultItem);
    } else {
        _itemView = itemViewFactory->Create(resultItem, _itemViewParent);
    }
    _itemView->SetAngles(true).Appear();
    _itemName->SetText(resultItem->Data().ShownName());
    if (const InventoryRarityData* rarity = catalogue->GetRarityData(resultItem->Rarity().Type)) {
        // Only the hue follows the rarity; a graphic at 0.3 alpha keeps its 0.3.
        for (const Ref<Graphic>& graphic : _rarityColored) graphic->SetColor(rarity->Color.WithAlpha(graphic->Alpha()));
    }
    _light->Play();
    CountPower(*resultItem);
}

void InventoryMergeResultWindow::CountPower(const IInventoryItem& item) {
    const auto power = std::ranges::find(item.Data().BaseStats, StatID::InventoryPower, &InventoryItemStat::ID);
    if (power == item.Data().BaseStats.end()) {
        return Log::Error(
            Format("[InventoryMergeResultWindow] Power stat '{0}' not found for item '{1}'. This is a bug.",
                   StatID::InventoryPower, item.ID()));
    }
    const int level = _upgrades->GetUpgradeLevel(item.Data().Type);
    // The lowest rarity has none before it and stands in for itself, so both values are equal and
    // the count stays still.
    const InventoryRarity before = catalogue->GetPreviousRarity(item.Rarity()).value_or(item.Rarity());
    // Both values use the same level, so the difference comes from rarity alone. From 120 to 150,
    // the previous label stays at 120 while the next one runs up to 150.
    const float from = catalogue->GetStatValue(*power, level, before);
    const float to = catalogue->GetStatValue(*power, level, item.Rarity());
    _previousPowerText->SetText(Format("{0}", RoundToInt(from)));
    // A count left from an earlier Show would go on writing into the same label.
    _counting.Kill();
    _counting =
        Tween::Value(from, to, 1,
                     Bind(this, [this](float value) { _nextPowerText->SetText(Format("{0}", RoundToInt(value))); }))
            .SetEase(Ease::OutCubic)
            .SetUnscaled();
}

void InventoryMergeResultWindow::OnCloseClick() {
    EventHolder<InventoryEvents::Windows::OnMergeResultWindowClose>::CallEvent({});
}

void InventoryAutoMergeResultWindow::Show(const InventoryItems& resultItems) {
    Open();
    DestroyChildren(*_itemsLayout);
    constexpr int MostColumns = 7;
    // Three items get a count of 3, twenty get 7.
    _itemsLayout->Get<GridLayout>()->SetCount(std::min(static_cast<int>(resultItems.size()), MostColumns));
    // The new number outdates a Create still running from an earlier Show. IsShowing alone could
    // not tell that the window was closed and opened again in between.
    Create(resultItems, ++_visits).Forget();
}

// Takes the list by value because the coroutine goes on after Show has returned, when the caller's
// list may be gone.
Task<> InventoryAutoMergeResultWindow::Create(InventoryItems items, int visit) {
    for (const Ref<IInventoryItem>& item : items) {
        if (item) itemViewFactory->CreateWrapped(item, _itemsLayout, *_wrapperTemplate);
        co_await Seconds(_delayBetweenItemsSpawn, ClockKind::Unscaled);
        // Asked after each wait, as that is when the window may close or reopen. If visit 1 is
        // still spawning when Show makes it 2, it ends here and adds nothing to the new layout.
        if (visit != _visits || !IsShowing()) co_return;
    }
}

void InventoryAutoMergeResultWindow::OnCloseClick() {
    _messages->Publish(InventoryEvents::Windows::OnAutoMergeResultWindowClose{});
}

}  // namespace game
