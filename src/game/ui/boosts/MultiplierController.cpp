/*
 * Runs one timed boost from its offer to its end, while subclasses say which boost it is and when
 * it may be offered. A deed leads to TryOffer() and Offer(), a purchase to StartBoost(), and the
 * timer's end to HandleBoostEnd(). The timer lives in the timer service, and the offer in a flag
 * and a time, so both outlast a hidden display, and Restore() rebuilds the view from them in
 * OnEnable(). The button and the badge exclude each other: ShowProgress() drops the offer, and no
 * offer is made while _boostTimer is set.
 */
#include "game/ui/boosts/MultiplierController.h"

#include "game/economy/IMilestonesService.h"
#include "game/economy/timers/ITimerService.h"
#include "game/entities/weapons/IX2BoostService.h"
#include "game/publisher/PublisherTuning.h"
#include "game/save/ISaveService.h"
#include "game/ui/boosts/MultiplierView.h"

namespace game {

DEFINE_REFLECTION(MultiplierController, NoBase, _view)

namespace {

constexpr double OfferSeconds = 60;

double Now() { return Clock::Now(ClockKind::Unscaled); }
const RemoteGameConfigVariant& Tuning() { return PublisherTuning::remoteConfig.Current(); }

}  // namespace

void MultiplierController::OnWake() { _view->OnBought().Add(Bind<&MultiplierController::StartBoost>(this)); }

void MultiplierController::OnEnable() {
    // Only the first time counts, so that hiding and showing the display doesn't begin the start
    // delay again.
    if (!_firstShown) _firstShown = Now();
    if (Boost().IsX2Purchased()) return SwitchOff();
    subscriptions.Add(Boost().OnX2Purchased, Bind<&MultiplierController::SwitchOff>(this));
    FollowDeeds();
    Restore();
}

void MultiplierController::OnDisable() {
    subscriptions.Clear();
    // Only the callback is taken back. The timer runs on in its service, where Restore() finds it
    // by its id.
    LetTimerGo();
    _offerTimeout.Cancel();
}

void MultiplierController::Restore() {
    ITimerService& timers = _services->Timers;
    const Ptr<ITimer> timer = timers.TryGetTimer(_terms.TimerId);
    if (timer && !timer->IsCompleted()) {
        // A device's clock that was set back gives no more than the whole time.
        const TimeSpan excess = timer->Time() - timer->TotalDuration();
        // A timer of 60 seconds that claims 90 is skipped by 30.
        if (excess > TimeSpan::Zero) timers.SkipTime(timer, excess);
        return ShowProgress(timer);
    }
    // It ran out while nobody listened, so what HandleBoostEnd() would have done is made up for
    // here, without its effects.
    if (timer) timers.RemoveTimer(timer);
    if (Boost().IsBoostActive()) Boost().NotifyBoostCompleted();
    _view->HideAll();
    // An offer made at 100 and shown again at 130 has 100 + 60 - 130 = 30 seconds left. A kept one
    // gets the full time anew.
    const double left = isOfferKept ? OfferSeconds : _lastOffer + OfferSeconds - Now();
    _isOffered = _isOffered && left > 0 && IsOfferAllowed();
    if (!_isOffered) return;
    ShowButton();
    EndOfferAfter(left);
}

// The offer

void MultiplierController::TryOffer() {
    if (_boostTimer || !IsOfferAllowed()) return;
    const double now = Now();
    // With no offer yet, _lastOffer is minus infinity, the difference is infinite, and only the
    // start delay can hold the first one back.
    const bool isEarly =
        now - *_firstShown < Tuning().*_terms.SessionStartDelay || now - _lastOffer < Tuning().*_terms.RefreshCooldown;
    if (!isEarly) Offer();
}

void MultiplierController::Offer() {
    if (_boostTimer || Boost().IsX2Purchased()) return;
    // An offer that is already open is only prolonged: its button isn't shown again, nor its sound
    // played.
    const bool isNew = !std::exchange(_isOffered, true);
    _lastOffer = Now();
    if (!IsActiveAndEnabled()) return;  // it comes with the display
    EndOfferAfter(OfferSeconds);
    if (!isNew) return;
    ShowButton();
    _view->PlayOffer();
}

void MultiplierController::ShowButton() {
    _view->SetMultiplyCounter(Tuning().*_terms.MultiplyValue);
    RefreshIcon();
    _view->ShowButton(std::string(_terms.Placement), !_services->Milestones.IsReached(_terms.FirstUse));
}

void MultiplierController::EndOfferAfter(double seconds) {
    _offerTimeout.Cancel();
    _offerTimeout = After(seconds, Bind<&MultiplierController::HandleOfferTimeout>(this), ClockKind::Unscaled);
}
void MultiplierController::HandleOfferTimeout() { isOfferKept ? EndOfferAfter(OfferSeconds) : EndOffer(true); }

void MultiplierController::EndOffer(bool isPauseRestarted) {
    if (!std::exchange(_isOffered, false)) return;
    // Otherwise the pause counts from the moment Offer() last noted.
    if (isPauseRestarted) _lastOffer = Now();
    _offerTimeout.Cancel();
    _view->HideButton();
}

void MultiplierController::RefreshIcon() { _view->SetIcon(Icon()); }

// The boost

void MultiplierController::StartBoost() {
    // The video may have taken longer than the offer, and even than the display.
    if (_boostTimer || Boost().IsX2Purchased() || Boost().IsBoostActive()) return;
    const int seconds = ProlongedByPerks(Tuning().*_terms.EffectDuration);
    const Ptr<ITimer> timer = _services->Timers.StartTimer(_terms.TimerId, TimeSpan::FromSeconds(seconds));
    _services->Milestones.Reach(_terms.FirstUse);
    _services->Saves.SaveSoon();
    // Without a display the boost is only a running timer. Restore() shows the badge and announces
    // the start later.
    if (!IsActiveAndEnabled()) return;
    ShowProgress(timer);
    _view->PlayStart();
}

void MultiplierController::ShowProgress(const Ptr<ITimer>& timer) {
    _isOffered = false;
    _offerTimeout.Cancel();
    _boostTimer = timer;
    _view->SetMultiplyCounter(Tuning().*_terms.MultiplyValue);
    RefreshIcon();
    _view->ShowProgress(timer);
    // Restore() comes here as well, perhaps with a boost that was announced before the display was
    // hidden.
    if (!Boost().IsBoostActive()) Boost().NotifyBoostStarted();
    timer->AddCallback(Bind<&MultiplierController::HandleBoostEnd>(this));
}

void MultiplierController::HandleBoostEnd() {
    // LetTimerGo() empties the member, but the service still needs the timer to remove it.
    const Ptr<ITimer> timer = _boostTimer;
    LetTimerGo();
    _services->Timers.RemoveTimer(timer);
    Boost().NotifyBoostCompleted();
    _view->HideAll();
    _view->PlayEnd();
}

void MultiplierController::LetTimerGo() {
    if (_boostTimer) _boostTimer->RemoveCallback(Bind<&MultiplierController::HandleBoostEnd>(this));
    _boostTimer = nullptr;
}

/// Bought for good: it works on without a badge.
void MultiplierController::SwitchOff() {
    subscriptions.Clear();
    _isOffered = false;
    _offerTimeout.Cancel();
    LetTimerGo();
    _view->HideAll();
    // Looked up by its id, because a timer may run without a badge, and then _boostTimer is null.
    if (const Ptr<ITimer> timer = _services->Timers.TryGetTimer(_terms.TimerId)) _services->Timers.RemoveTimer(timer);
}

}  // namespace game
