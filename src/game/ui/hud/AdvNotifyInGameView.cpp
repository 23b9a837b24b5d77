/*
 * Leads from a question for an advert to the gems that follow it. Events and a repeating timer
 * both end in TryShowInterstitial, which lets one request through at a time and starts the
 * coroutine Interrupt. That counts down, waits for a quiet moment and shows the advert, whose
 * callback pays the gems and opens the way for the next request. CallOff can break in during the
 * waits. Construct must come before OnEnable, which already uses the services.
 */
#include "game/economy/IMilestonesService.h"
#include "game/economy/timers/ITimerService.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/lootbox/rewards/IPurchaseExploseVisualizationService.h"
#include "game/lootbox/rewards/IRewardService.h"
#include "game/lootbox/rewards/RewardData.h"
#include "game/publisher/AdvertEvents.h"
#include "game/publisher/InterstitialMilestones.h"
#include "game/publisher/PublisherLink.h"
#include "game/publisher/PublisherTuning.h"
#include "game/shop/INoAdsProvider.h"
#include "game/ui/states/QuietMoment.h"
#include "game/ui/toolkit/widgets/BaseProgressBar.h"

namespace game {

/// Warns her for some seconds before an advert interrupts the game, and gives her gems for it. Whoever finds a good
/// moment asks; now and then it does so itself. Leaving the display calls it off.
class AdvNotifyInGameView final : public Component {
public:
    struct Services : Dependencies {
        ITimerService& Timers;
        IMilestonesService& Milestones;
        Ref<IRewardService> Rewards;
        IPurchaseExploseVisualizationService& Flights;
        INoAdsProvider& NoAds;
    };
    void Construct(Services services) { _services.emplace(std::move(services)); }
    void OnEnable() override;
    void OnDisable() override;

private:
    void HandleAsked(const AdvertEvents::AskInterstitial& asked);
    void TryShowInterstitial(const std::string& placement);
    Task<> Interrupt(std::string placement, CancelToken token);
    void ShowTimeLeft(TimeSpan left);
    bool ShowInterstitial(const std::string& placement);
    void ShowGems(int count);
    void CallOff();

    static constexpr std::string_view TimerId = "ADV_NOTIFY";

    Ref<SceneObject> _notice;
    Ref<Label> _notifyMessage;
    Ptr<LocalizationTextFormatToLocalizationText> _localizationNotifyMessage;
    Ref<BaseProgressBar> _notifyProgress;
    Ref<SceneObject> _gems;
    Ref<Label> _gemAddCounter;

    std::optional<Services> _services;
    Subscriptions _heard;
    TimerHandle _ownQuestions;
    CancelSource _interruption;
    bool _isRequested = false;  // until the advert has ended

public:
    REFLECT(AdvNotifyInGameView, _notice, _notifyMessage, _localizationNotifyMessage, _notifyProgress, _gems,
            _gemAddCounter)
};
REGISTER_TYPE(AdvNotifyInGameView);

void AdvNotifyInGameView::OnEnable() {
    constexpr double SecondsBetweenOwnQuestions = 10;
    _heard.Hear<AdvertEvents::AskInterstitial>(Bind<&AdvNotifyInGameView::HandleAsked>(this));
    _heard.Hear<AdvertEvents::OnRewardAdvWasShowed>(Bind<&AdvNotifyInGameView::CallOff>(this));
    _heard.Add(_services->NoAds.OnNoAdsChanged, Bind<&AdvNotifyInGameView::CallOff>(this));
    // The unscaled clock keeps asking while game time is slowed or stopped.
    _ownQuestions = Every(SecondsBetweenOwnQuestions, Bind(this, [this] { TryShowInterstitial("int_timer"); }),
                          ClockKind::Unscaled);
}
void AdvNotifyInGameView::OnDisable() {
    _heard.Clear();
    _ownQuestions.Cancel();
    CallOff();
}

// A cancelled Interrupt does not reach its own clean-up after the waits, so the notice and the
// timer are put away here. The timer is looked up first, since there may be none.
void AdvNotifyInGameView::CallOff() {
    _interruption.Cancel();
    _isRequested = false;
    _notice->SetActive(false);
    if (const Ptr<ITimer> timer = _services->Timers.TryGetTimer(TimerId)) _services->Timers.RemoveTimer(timer);
}

void AdvNotifyInGameView::HandleAsked(const AdvertEvents::AskInterstitial& asked) {
    // The display also comes when a scene has just begun.
    constexpr float SecondsToArrive = 10;
    // Only this placement is held back: 4 seconds into the scene it is refused, after 12 it goes
    // on.
    if (asked.PlacementId == "int_in_game_ui_state_enter" && Clock::SceneTime() < SecondsToArrive) return;
    TryShowInterstitial(asked.PlacementId);
}

void AdvNotifyInGameView::TryShowInterstitial(const std::string& placement) {
    if (_isRequested || placement.empty() || !PublisherLink::IsInterstitialAvailable(placement)) return;
    if (!_services->Milestones.IsReached(InterstitialMilestones::FIRST_INTERSTITIAL_UNLOCKED)) return;
    // Set before the countdown, so that questions which arrive during it or during the advert are
    // dropped, not queued.
    _isRequested = true;
    Interrupt(placement, _interruption.Renew()).Forget();
}

// The placement comes by value because the coroutine outlives the call, and a reference could
// dangle after the first wait.
Task<> AdvNotifyInGameView::Interrupt(std::string placement, CancelToken token) {
    const RemoteGameConfigVariant& tuning = PublisherTuning::remoteConfig.Current();
    const Ptr<ITimer> timer = _services->Timers.StartTimer(TimerId, TimeSpan::FromSeconds(tuning.InterTimerDuration));
    timer->OnTick.Add(Bind<&AdvNotifyInGameView::ShowTimeLeft>(this));
    _gems->SetActive(tuning.GemsAfterInterstitial > 0);
    _gemAddCounter->SetText(Format("+{0}", tuning.GemsAfterInterstitial));
    _notice->SetActive(true);
    _notifyProgress->SetReversedProgressionTimer(static_cast<float>(timer->TotalDuration().TotalSeconds()));
    // Without this the label would keep its old text until the first tick.
    ShowTimeLeft(timer->Time());

    co_await Until([timer] { return timer->IsCompleted(); }).With(token);
    // The countdown may end in the middle of something; the notice then stays up until the moment
    // is quiet.
    co_await Until([] { return QuietMoment::IsNow(); }).With(token);
    _services->Timers.RemoveTimer(timer);
    _notice->SetActive(false);
    // False lets the next question through at once; true holds until ShowGems or CallOff.
    _isRequested = ShowInterstitial(placement);
}

void AdvNotifyInGameView::ShowTimeLeft(TimeSpan left) {
    const int longest = PublisherTuning::remoteConfig.Current().InterTimerDuration;
    // With a duration of 5, 4.9 seconds left read 4 and 0.4 read 1, so 0 appears only once the
    // time is up. The inner max keeps the upper bound from falling below 1, for which clamp would
    // be undefined.
    const int seconds =
        left > TimeSpan::Zero ? std::clamp(TruncateToInt(left.TotalSeconds()), 1, std::max(longest, 1)) : 0;
    _localizationNotifyMessage->SetMoreToLocalizationTextFormat(std::to_string(seconds));
    _localizationNotifyMessage->SetupText(_notifyMessage);
}

bool AdvNotifyInGameView::ShowInterstitial(const std::string& placement) {
    const int gems = PublisherTuning::remoteConfig.Current().GemsAfterInterstitial;
    // The gems are hers also when the scene has gone meanwhile.
    const auto thank = Bind([view = Ref(this), rewards = _services->Rewards, gems] {
        // Service and count were captured before the advert, so paying needs nothing of the view.
        if (rewards && gems > 0) rewards->TryExecute(GemRewardData(gems));
        if (view) view->ShowGems(gems);
        After(1, Bind([] { EventHolder<AdvertEvents::AskNoAdsShow>::CallEvent({}); }), ClockKind::Unscaled);
    });
    return PublisherLink::ShowInterstitial(placement, thank);
}

void AdvNotifyInGameView::ShowGems(int count) {
    constexpr double SecondsUntilTheyFly = 0.3;
    // Cleared ahead of the test, as a count of 0 must end the request too.
    _isRequested = false;
    if (count <= 0) return;
    // This is for the eye only: the callback has already passed the gems to the reward service.
    After(SecondsUntilTheyFly,
          Bind(this, [this, count] { _services->Flights.Visualize({New<GemRewardData>(count)}, _gems->Transform()); }),
          ClockKind::Unscaled);
}

}  // namespace game
