/*
 * Asks after a fall whether to get up or give up, and passes on one answer.
 * LevelEvents::OnLoseEnter leads to Ask, which opens the revive window; its buttons lead to
 * Answer, either directly or through the confirm window. Answer closes both windows before it
 * calls Revive or GiveUp, which the kind of raid defines.
 */
#include "game/ui/raids/LoseUIController.h"

#include "game/core/LevelEvents.h"
#include "game/localization/LocalizationService.h"
#include "game/messaging/IMessagingService.h"
#include "game/raids/loot/LootRaidEvents.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/PayButtons.h"

namespace game {

DEFINE_REFLECTION(ReviveLoseView, NoBase, _adsButton, _adsLabel, _gemsButton, _freeReviveButton, _noThanksButton)
REGISTER_TYPE(ReviveLoseView);
DEFINE_REFLECTION(ConfirmResetView, NoBase, _confirmButton)
REGISTER_TYPE(ConfirmResetView);
DEFINE_REFLECTION(LoseUIController, NoBase, _reviveView, _confirmView)
REGISTER_TYPE(LootRaidLoseUIController);

namespace {

/// Closing takes a moment, in which a second press would pay again.
void SetPressable(const Component& window, bool isPressable) {
    // A window without a CanvasGroup is left as it is.
    if (const Ref<CanvasGroup> group = window.Owner().Get<CanvasGroup>()) group->SetInteractable(isPressable);
}

}  // namespace

// Up again?

void ReviveLoseView::OnWake() {
    _adsButton->OnSucceeded.Add(Bind(this, [this] { OnRevive(); }));
    _gemsButton->OnSucceeded.Add(Bind(this, [this] { OnRevive(); }));
    _gemsButton->SetPlace("revive");
    _freeReviveButton->Subscribe(Bind(this, [this] { OnRevive(); }));
    _noThanksButton->Subscribe(Bind(this, [this] {
        // Hidden after one press, so the confirm window isn't asked for twice. The next priced
        // offer brings it back through Show.
        _noThanksButton->Owner().SetActive(false);
        OnNoThanks();
    }));
}

void ReviveLoseView::Offer(const std::string& placement, bool isVideoLeft, int gems) {
    _adsButton->Initialize(placement);
    // Must come before the gems button is set below, since Show switches that button on for every
    // priced offer.
    Show(false);
    isVideoLeft ? _adsButton->SetActiveMode() : _adsButton->SetInactiveMode();
    _adsLabel->SetText(Localization::Text("raid.revive_video", "REVIVE ({0}/1)", isVideoLeft ? 1 : 0));
    // Gems are left out only while a video is left and costs nothing. Once the video is used up,
    // they are always offered.
    _gemsButton->Owner().SetActive(!isVideoLeft || !_adsButton->CostsNothing());
    _gemsButton->Initialize(gems);
}

void ReviveLoseView::OfferForFree() { Show(true); }

void ReviveLoseView::Show(bool isFree) {
    SetPressable(*this, true);
    SetActiveWithAnimation(*this);
    _gemsButton->Owner().SetActive(!isFree);
    _freeReviveButton->Owner().SetActive(isFree);
    _noThanksButton->Owner().SetActive(!isFree);
    // Sets the video button at once instead of a frame later. It reads the state of the free
    // button, so that has to be set first.
    OnUpdate();
}

/// The next video may be there some moments later.
void ReviveLoseView::OnUpdate() {
    const bool isFree = _freeReviveButton->Owner().IsActiveSelf();
    _adsButton->Owner().SetActive(!isFree && _adsButton->CanBePaid());
}

void ReviveLoseView::Hide() {
    SetPressable(*this, false);
    SetInactiveWithAnimation(*this);
}

void ConfirmResetView::OnWake() {
    _confirmButton->Subscribe(Bind(this, [this] { OnConfirm(); }));
}

void ConfirmResetView::Show() {
    SetPressable(*this, true);
    SetActiveWithAnimation(*this);
}

void ConfirmResetView::Hide() {
    SetPressable(*this, false);
    SetInactiveWithAnimation(*this);
}

// Her answer

void LoseUIController::OnWake() {
    _subscriptions.Hear<LevelEvents::OnLoseEnter>(Bind(this, [this] { Ask(); }));
    _reviveView->OnRevive.Add(Bind(this, [this] { Answer(true); }));
    _reviveView->OnNoThanks.Add(Bind(this, [this] { _confirmView->Show(); }));
    _confirmView->OnConfirm.Add(Bind(this, [this] { Answer(false); }));
}

void LoseUIController::Ask() {
    constexpr int GemsPerRevival = 30;
    _isAsking = true;
    if (IsRevivalFree()) return _reviveView->OfferForFree();
    // The price grows by 30 with each revival: 30 gems and a video at first, then 60 and 90
    // without one. Free revivals are counted too, so they raise a later price.
    _reviveView->Offer(AdsPlacement(), RevivalCount() == 0, GemsPerRevival * (RevivalCount() + 1));
}

void LoseUIController::Close() {
    _isAsking = false;
    _reviveView->Hide();
    _confirmView->Hide();
}

void LoseUIController::Answer(bool isRevived) {
    // The first answer wins. Close clears the flag, so a payment or press that reports later is
    // ignored.
    if (!_isAsking) return;
    // Comes before Revive and GiveUp, so a new question raised by either of them would not be
    // closed again.
    Close();
    if (!isRevived) return GiveUp();
    // Only getting up counts; giving up leaves the number alone.
    ++_revivalCount;
    Revive();
}

void LootRaidLoseUIController::Revive() { _messages->Publish(LootRaidEvents::OnLootRaidRevive()); }
void LootRaidLoseUIController::GiveUp() { _messages->Publish(LootRaidEvents::OnLootRaidLeave()); }

}  // namespace game
