/*
 * Passes what happens in the game on to the publisher's SDK, and stands between the game and the
 * adverts. It keeps no state: PublisherAds::Current() is asked anew at each call and may be empty,
 * so each use is preceded by a check. A reward video tells its outcome through the callback, while
 * ShowInterstitial also says by its return value whether one was started. Currency reports are
 * held back in debug mode.
 */
#include "game/publisher/PublisherLink.h"

#include "game/publisher/AdvertEvents.h"
#include "game/publisher/PublisherAds.h"
#include "game/publisher/PublisherSdk.h"
#include "game/shop/IAdSkipStateService.h"
#include "game/shop/INoAdsProvider.h"
#include "game/ui/UIEvents.h"

namespace game {

namespace {

void SendWave(std::string_view eventName, int territoryIndex, int waveIndex) {
    // Indices count from 0 but the texts from 1: territory 0 and wave 4 are sent as "territory 1
    // wave 5".
    PublisherSdk::SendEvent(eventName, Format("territory {0} wave {1}", territoryIndex + 1, waveIndex + 1));
}

}  // namespace

bool PublisherLink::HasAdSkip() {
    const Ref<IAdSkipStateService> skips = ProjectContainer().TryResolve<IAdSkipStateService>();
    // Where no such service is bound, the player counts as having no skip.
    return skips && skips->IsNoRewardAds();
}
bool PublisherLink::HasAdverts() {
    const Ref<PublisherAds> adverts = PublisherAds::Current();
    // Without a PublisherAds the answer is yes, while the availability checks below say no. So
    // TakesVideos can hold although there is no video to show.
    return !adverts || adverts->CanBeSeen();
}
bool PublisherLink::IsRewardAvailable(std::string_view placement) {
    const Ref<PublisherAds> adverts = PublisherAds::Current();
    return adverts && adverts->IsRewardedAvailable(placement);
}
void PublisherLink::ShowReward(std::string_view placement, const Delegate<void(bool)>& onResult) {
    // With the skip the callback runs inside this call, and none of the advert events are raised.
    // Callers must be ready for an answer before ShowReward returns.
    if (HasAdSkip()) return onResult(true);
    if (PublisherSdk::debug) Log::Info("TRY SHOW REW " + std::string(placement));
    if (!IsRewardAvailable(placement)) {
        Log::Info("Reward show failed!");
        // Listeners hear that there is no advert before the caller gets its false.
        EventHolder<UIEvents::OnNoAds>::CallEvent({});
        return onResult(false);
    }
    // Current() needs no check here, as IsRewardAvailable has just found it. The callback goes
    // before the two events, so their listeners find the caller's work done. Both events are
    // raised whatever isWatched says, also for a video that was broken off.
    PublisherAds::Current()->ShowRewarded(placement, Bind([onResult](bool isWatched) {
                                              onResult(isWatched);
                                              EventHolder<AdvertEvents::OnRewardAdsShowed>::CallEvent({});
                                              EventHolder<AdvertEvents::OnRewardAdvWasShowed>::CallEvent({});
                                          }));
}

bool PublisherLink::IsInterstitialAvailable(std::string_view placement) {
    const Ref<PublisherAds> adverts = PublisherAds::Current();
    return adverts && adverts->IsInterstitialAvailable(placement);
}
bool PublisherLink::ShowInterstitial(std::string_view placement, const Delegate<void()>& onClosed) {
    // Wraps the caller's callback so that it runs first and the event follows.
    const auto onEnd = Bind([onClosed] {
        onClosed();
        EventHolder<AdvertEvents::OnInterstitialAdsShowed>::CallEvent({});
    });
    // The order of the two tests matters: the first makes sure that Current() isn't empty. The
    // second can still refuse an advert that seemed available, and then the caller gets false as
    // if there had been none.
    if (IsInterstitialAvailable(placement) && PublisherAds::Current()->ShowInterstitial(placement, onEnd)) return true;
    Log::Info("Interstitial show failed!");
    return false;
}

void PublisherLink::ShowBanner() {
    // Without a PublisherAds the request is dropped, not kept for later.
    if (const Ref<PublisherAds> adverts = PublisherAds::Current()) adverts->ShowBanner();
}
void PublisherLink::HideBanner() {
    if (const Ref<PublisherAds> adverts = PublisherAds::Current()) adverts->HideBanner();
}

void PublisherLink::NoAds() {
    // The SDK is switched before the listeners are told; the other way round they could still find
    // the old state.
    PublisherSdk::NoAds();
    if (const auto state = ProjectContainer().TryResolve<INoAdsProvider>()) state->OnNoAdsChanged.RaiseGuarded();
}
void PublisherLink::CleanNoAds() { PublisherSdk::DisableNoAds(); }

void PublisherLink::StartTaskEvent(int taskIndex, std::string_view context) {
    PublisherSdk::LevelStart(taskIndex, context);
}
void PublisherLink::CompleteTaskEvent(int taskIndex, std::string_view context) {
    PublisherSdk::LevelComplete(taskIndex, context);
}
void PublisherLink::UpgradeToolEvent(int level) { PublisherSdk::SendEvent("tool_upgrade", Format("lvl {0}", level)); }
void PublisherLink::TransportUpgrade(int level, std::string_view category, int step, int stepCount) {
    // Step 2 of 5 in category "engine" at level 3 gives "lvl:3 engine:2/5".
    PublisherSdk::SendEvent("transport_upgrade", Format("lvl:{0} {1}:{2}/{3}", level, category, step, stepCount));
}
void PublisherLink::TransportBreakthrough(int level) {
    // The level is the one reached: 4 gives "lvl:3->4".
    PublisherSdk::SendEvent("transport_breakthrough", Format("lvl:{0}->{1}", level - 1, level));
}
void PublisherLink::LevelUp(int level, int perkId) {
    PublisherSdk::SendEvent("level_up", Format("level - {0}, perk - {1}", level, perkId));
}
void PublisherLink::RaidStart(std::string_view raidId) {
    PublisherSdk::SendEvent("raid_started", Format("id: {0}", raidId));
}
void PublisherLink::RaidCompleted(std::string_view raidId) {
    PublisherSdk::SendEvent("raid_completed", Format("id: {0}", raidId));
}
void PublisherLink::StartWave(int territoryIndex, int waveIndex) { SendWave("start_wave", territoryIndex, waveIndex); }
void PublisherLink::CompleteWave(int territoryIndex, int waveIndex) {
    SendWave("complete_wave", territoryIndex, waveIndex);
}
void PublisherLink::FailedWave(int territoryIndex, int waveIndex) {
    SendWave("failed_wave", territoryIndex, waveIndex);
}
// Both kinds of death share one event name, and only the context tells them apart.
void PublisherLink::DeadEvent() { PublisherSdk::SendEvent("character_death", "loot death"); }
void PublisherLink::DeadTDEvent() { PublisherSdk::SendEvent("character_death", "td death"); }
void PublisherLink::GachaInfo(std::string_view name, std::string_view context) {
    PublisherSdk::SendEvent(name, context);
}
void PublisherLink::SessionStartFromNotification(std::string_view source) {
    PublisherSdk::SendEvent("session_source", source);
}
// Shares its event name with SessionStartFromNotification, so "icon" has to stay distinct from the
// sources given there.
void PublisherLink::SessionStartFromIcon() { PublisherSdk::SendEvent("session_source", "icon"); }

void PublisherLink::SoftIncome(int amount, int total, std::string_view place) {
    // Each of the four currency methods makes this check itself, and the events above go out
    // without it. A further currency report needs its own.
    if (!PublisherSdk::debug) PublisherSdk::SoftIncome(amount, total, place);
}
void PublisherLink::SoftOutcome(int amount, int total, std::string_view place) {
    if (!PublisherSdk::debug) PublisherSdk::SoftOutcome(amount, total, place);
}
void PublisherLink::HardIncome(int amount, int total, std::string_view place) {
    if (!PublisherSdk::debug) PublisherSdk::HardIncome(amount, total, place);
}
void PublisherLink::HardOutcome(int amount, int total, std::string_view place) {
    if (!PublisherSdk::debug) PublisherSdk::HardOutcome(amount, total, place);
}

}  // namespace game
