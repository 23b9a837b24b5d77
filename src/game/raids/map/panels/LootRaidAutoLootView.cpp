/*
 * Offers automatic looting of one raid and settles it. Show sets the raid, and Refresh derives
 * progress, hint, price and lesson target from the number of completions. A successful purchase
 * starts ApplyAutoLootRewards, which hides the panel, waits for the extraction to finish and then
 * shows the panel with fresh values. Energy and money are settled when the loot is claimed.
 */
#include "game/raids/map/panels/LootRaidAutoLootView.h"

#include "game/economy/resources/IResourcesService.h"
#include "game/guidance/tutorial/TutorialTargets.h"
#include "game/localization/LocalizationService.h"
#include "game/messaging/IMessagingService.h"
#include "game/raids/loot/ILootRaidService.h"
#include "game/raids/loot/IRaidLootExtractionService.h"
#include "game/raids/loot/LootRaidEvents.h"
#include "game/raids/loot/LootRaidInfo.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/CostButton.h"
#include "game/ui/toolkit/informer/UIInformer.h"

namespace game {

DEFINE_REFLECTION(LootRaidAutoLootView, NoBase, _panel, _autoLootButton, _progressText, _progressFillImage,
                  _unlockHintText, _highlightColor)
REGISTER_TYPE(LootRaidAutoLootView);

void LootRaidAutoLootView::OnWake() {
    _autoLootButton->OnSuccessBuy.Add(Bind(this, [this] { ApplyAutoLootRewards().Forget(); }));
    _autoLootButton->SetExternalInteractableCondition(
        {.Holds = Bind(this, [this] { return _raid && IsUnlocked() && !_services.Extraction->IsOpen(); }),
         .Error = Bind<&LootRaidAutoLootView::ResolveInactiveClickMessage>(this),
         .ErrorContext = Bind(this, [this] { return IsUnlocked() ? "" : std::to_string(Required() - Completed()); })});
}

// At least 1, so that Refresh never divides by zero; a raid configured with 0 must still be
// completed once.
int LootRaidAutoLootView::Required() const { return std::max(1, _raid->AutoLootRequiredCompletionCount); }
int LootRaidAutoLootView::Completed() const { return _services.Hauls->CompletedCountById(_raid->RaidId); }

void LootRaidAutoLootView::Show(const Ptr<LootRaidInfo>& raid) {
    _raid = raid;
    Owner().SetActive(_raid != nullptr);
    // Without a raid there is nothing to refresh, and Required would read a null pointer.
    if (_raid) Refresh();
}

void LootRaidAutoLootView::Refresh() {
    const int required = Required();
    // Capped, so 7 wins of 5 show 5/5, a full bar and none missing.
    const int shown = std::min(Completed(), required);
    _progressText->SetText(Localization::Text("raid.auto_loot_progress", "{0}/{1} to open Auto-loot", shown, required));
    _progressFillImage->SetFillAmount(static_cast<float>(shown) / static_cast<float>(required));
    _unlockHintText->Owner().SetActive(!IsUnlocked());
    _unlockHintText->SetText(Localization::Text("raid.auto_loot_hint",
                                                "Complete <color=#{0}>{1}</color> times to unlock Auto-Loot",
                                                _highlightColor.HexRgb(), required - shown));
    _autoLootButton->SetPrice(_raid->AutoLootEnergyPrice);
    SetLessonTarget(IsUnlocked() && _autoLootButton->CheckIsResourceEnough());
}

void LootRaidAutoLootView::SetLessonTarget(bool isWanted) {
    // The target's existence is the state, so repeated refreshes don't register it again.
    if (isWanted == static_cast<bool>(_lessonTarget)) return;
    if (!isWanted) return Destroy(std::exchange(_lessonTarget, {}));
    _lessonTarget = _autoLootButton->Owner().Add<TutorialPointerTarget>();
    _lessonTarget->ManualRegister("raid_map_auto_loot_button_tutorial", *_services.Tutorials);
}

UIInformerMessageType LootRaidAutoLootView::ResolveInactiveClickMessage() const {
    const auto message = IsUnlocked() ? UIInformerMessageType::NoEnergy : UIInformerMessageType::OneMoreToAutoLoot;
    _services.Messages->Publish(UIInformerClickedBroadcast{message});
    return message;
}

Task<> LootRaidAutoLootView::ApplyAutoLootRewards() {
    // Kept apart from _raid, which Show may replace during the wait; the claim must still settle
    // the raid that was bought.
    const Ptr<LootRaidInfo> raid = _raid;
    // All at once, so that closing the game can't take a part of it away.
    const auto settle = [resources = _services.Resources, messages = _services.Messages, raid] {
        resources->RemoveResource(raid->AutoLootEnergyPrice.Data, raid->AutoLootEnergyPrice.Capacity);
        for (const ResourceCapacity& money : raid->Money) resources->AddResource(money.Data, money.Capacity);
        messages->Publish(LootRaidAutoClaimedMessage{raid->RaidId});
    };
    SetInactiveWithAnimation(_panel);
    co_await _services.Extraction->OpenAsync(
        {.Resources = raid->Resources, .Priority = raid->AutoClaimPriorityLootData, .OnClaim = Bind(settle)});
    SetActiveWithAnimation(_panel);
    // The claim may have changed both the completions and the energy.
    Refresh();
}

}  // namespace game
