/*
 * Shows what an advert takes off a countdown, and sells the end of one for gems. AdsSkipButton
 * picks its look from the seconds it is told and keeps no timer. GemSkipButton has Follow called
 * on each tick to redraw the price or hide, and Buy spends the gems before it completes the timer.
 * DropTimer is where a timer is let go.
 */
#include "game/ui/skips/TimerSkipButtons.h"

#include "game/economy/currency/IHardCurrencyService.h"
#include "game/economy/timers/ITimerService.h"
#include "game/economy/timers/TimerTextConverter.h"
#include "game/publisher/PublisherLink.h"
#include "game/publisher/PublisherTuning.h"
#include "game/shop/OfferEvents.h"

namespace game {

REFLECT_ENUM(AdsSkipButton::Mode, None, Limited, Free, FreeGemVariant, Ad)
DEFINE_REFLECTION(AdsSkipButton::ModeBundle, NoBase, Mode, Root)
DEFINE_REFLECTION(AdsSkipButton, BaseButton, _modeBundles, _timeText)
DEFINE_REFLECTION(GemSkipButton, BaseButton, _gemCountText, _look)
REGISTER_TYPE(AdsSkipButton);
REGISTER_TYPE(GemSkipButton);
REGISTER_TYPE(OneTimeInitGemSkipButton);

namespace {

const RemoteGameConfigVariant& Remote() { return PublisherTuning::remoteConfig.Current(); }
int OrGeneral(int thresholdSeconds) { return thresholdSeconds < 0 ? Remote().MaxFreeSkipSeconds : thresholdSeconds; }

}  // namespace

void AdsSkipButton::Initialize(int timeLeftSeconds, int freeSkipThresholdSeconds) {
    _currentMode = ChooseMode(timeLeftSeconds, OrGeneral(freeSkipThresholdSeconds));
    // Only the look changes to Free when no videos are taken: CurrentMode still says Ad.
    const Mode look = _currentMode == Mode::Ad && !PublisherLink::TakesVideos() ? Mode::Free : _currentMode;
    for (const ModeBundle& bundle : _modeBundles) {
        if (bundle.Root) bundle.Root->SetActive(bundle.Mode == look);
    }
    if (_currentMode == Mode::Limited && _timeText) {
        // A TimeSkip of 1800 is shown as 30 minutes, 7200 as 2 hours, and 5400 stays at 90
        // minutes. Less than a minute counts as one.
        const int minutes = std::max(1, Remote().TimeSkip / 60);
        const bool isHours = minutes % 60 == 0;
        _timeText->SetText(std::to_string(isHours ? minutes / 60 : minutes) + TimeUnitText(isHours ? "h" : "m"));
    }
}

AdsSkipButton::Mode AdsSkipButton::ChooseMode(int timeLeftSeconds, int freeSkipThresholdSeconds) const {
    if (PublisherLink::HasAdSkip()) return Mode::Ad;
    if (timeLeftSeconds > freeSkipThresholdSeconds) {
        // With a free limit of 300 and a TimeSkip of 1800, 1801 seconds left give Limited, 1800
        // give Ad, as one skip covers them, and 300 are free.
        return timeLeftSeconds > Remote().TimeSkip ? Mode::Limited : Mode::Ad;
    }
    return Remote().FreeSkipButtonGemVariant ? Mode::FreeGemVariant : Mode::Free;
}

void GemSkipButton::Construct(ITimerService& timerService, IHardCurrencyService& hardCurrencyService) {
    _timerService = &timerService;
    _hardCurrencyService = &hardCurrencyService;
}

int GemSkipButton::PriceOf(TimeSpan timeLeft) {
    const int seconds = static_cast<int>(timeLeft.TotalSeconds());
    // At 2 gems a minute, 150 seconds cost 2 * 2 + 1 = 5. The minute that has begun costs one gem
    // whatever the rate.
    return seconds / 60 * Remote().GemsPerMinute + (seconds % 60 > 0 ? 1 : 0);
}

void GemSkipButton::ActivateAndInitialize(const Ptr<ITimer>& timer, int freeSkipThresholdSeconds) {
    // Comes before the early return, so the old timer no longer ticks into Follow even if the new
    // one isn't taken.
    DropTimer();
    // Set before IsFree, which reads it.
    _freeSkipThresholdSeconds = freeSkipThresholdSeconds;
    if (!timer || IsFree(*timer) || PublisherLink::HasAdSkip()) return Deactivate();
    _timer = timer;
    timer->OnTick.Add(Bind<&GemSkipButton::Follow>(this));
    Activate();
    Follow(timer->Time());
}
bool GemSkipButton::IsActive() const { return Owner().IsActiveSelf(); }
bool GemSkipButton::IsFree(const ITimer& timer) const {
    // With a free limit of 300 and a TimeSkip of 1800, the end is free from 300 seconds on while
    // there are adverts, and from 1800 when there are none.
    const int orVideo = PublisherLink::HasAdverts() ? 0 : Remote().TimeSkip;  // which then costs nothing either
    return timer.TimeInSeconds() <= std::max(OrGeneral(_freeSkipThresholdSeconds), orVideo);
}

void GemSkipButton::OnSubscribe() {
    Subscribe(Bind<&GemSkipButton::Buy>(this));
    // Draws the price that Follow left out while the button was inactive.
    if (_timer) Follow(_timer->Time());
}
void GemSkipButton::OnUnsubscribe() {
    Unsubscribe(Bind<&GemSkipButton::Buy>(this));
    OnDisableTimer();
}

void GemSkipButton::Follow(TimeSpan timeLeft) {
    if (!_timer || IsFree(*_timer)) return Deactivate();
    if (!IsActiveAndEnabled() || !_gemCountText) return;
    _gemCountText->SetText(std::to_string(PriceOf(timeLeft)));
    _look.Show(_gemCountText, _hardCurrencyService->GemsCount() >= PriceOf(timeLeft));
}

void GemSkipButton::Buy() {
    // Nothing is paid for a job that ended, or gave way to another one, since the button was last drawn.
    if (!_timer || _timer->IsCompleted() || _timerService->TryGetTimer(_timer->ID()) != _timer) return;
    const Ptr<ITimer> timer = _timer;
    const int price = PriceOf(timer->Time());
    // With a price of 5 and 3 gems in hand, 2 are missing, and the offer is asked for those alone.
    const int missing = price - _hardCurrencyService->GemsCount();
    if (missing <= 0) {
        _hardCurrencyService->SpendGems(price, "timer_skip");
        return _timerService->CompleteTimer(timer);
    }
    EventHolder<OfferEvents::OnGemRequest>::CallEvent({.GemPrice = missing, .SuccessBought = Bind(this, [this, timer] {
                                                                                // Buy starts over after the purchase, with the price
                                                                                // of the time then left, and only if the button
                                                                                // still has the same timer.
                                                                                if (_timer == timer) Buy();
                                                                            })});
}

void GemSkipButton::DropTimer() {
    // Remove gets a Bind of the same method and object that Add was given. Without a timer nothing
    // happens.
    if (const Ptr<ITimer> timer = std::exchange(_timer, nullptr)) {
        timer->OnTick.Remove(Bind<&GemSkipButton::Follow>(this));
    }
}

}  // namespace game
