/*
 * Passes the game's advert requests and analytics on to Pellmark and PellmarkAds. Adverts are
 * looked up through PellmarkAds::Current() on each call, because there may be none; availability
 * is then false and the banner calls do nothing. Results come back through the caller's delegate,
 * followed by QuorvelEvents for other listeners. The analytics methods mostly build a short
 * context text and keep no state.
 */
#include "game/publisher/QuorvelHandler.h"

#include "game/publisher/Pellmark.h"
#include "game/publisher/PellmarkAds.h"
#include "game/publisher/QuorvelEvents.h"
#include "game/shop/IAdSkipStateService.h"
#include "game/shop/INoAdsProvider.h"
#include "game/ui/UIEvents.h"

namespace game {

namespace {

// Indexes count from zero, reports from one: territory 0, wave 4 is sent as "territory 1 wave 5".
void SendWave(std::string_view eventName, int territoryIndex, int waveIndex) {
    Pellmark::SendEvent(eventName, Format("territory {0} wave {1}", territoryIndex + 1, waveIndex + 1));
}

}  // namespace

bool QuorvelHandler::HasAdSkip() {
    // Without the service nobody has a skip, so the adverts are shown.
    const Ref<IAdSkipStateService> skips = ProjectContainer().TryResolve<IAdSkipStateService>();
    return skips && skips->IsNoRewardAds();
}
bool QuorvelHandler::HasAdverts() {
    const Ref<PellmarkAds> adverts = PellmarkAds::Current();
    // Without an adverts object the answer is true, unlike the availability checks, which then say
    // false.
    return !adverts || adverts->CanBeSeen();
}
bool QuorvelHandler::IsRewardAvailable(std::string_view placement) {
    const Ref<PellmarkAds> adverts = PellmarkAds::Current();
    return adverts && adverts->IsRewardedAvailable(placement);
}
void QuorvelHandler::ShowReward(std::string_view placement, const Delegate<void(bool)>& onResult) {
    // The reward is granted at once, inside this call, and none of the advert events are raised.
    if (HasAdSkip()) return onResult(true);
    if (Pellmark::debug) Log::Info("TRY SHOW REW " + std::string(placement));
    if (!IsRewardAvailable(placement)) {
        Log::Info("Reward show failed!");
        // Raised before the result, so listeners can tell the player that there is no advert
        // before the caller reacts to the refusal. Both happen before this method returns.
        EventHolder<UIEvents::OnNoAds>::CallEvent({});
        return onResult(false);
    }
    // The caller gets its result first, so listeners to the two events find its effects in place.
    // The events are raised for an advert that was not watched to its end as well.
    PellmarkAds::Current()->ShowRewarded(placement, Bind([onResult](bool isWatched) {
                                             onResult(isWatched);
                                             EventHolder<QuorvelEvents::OnRewardAdsShowed>::CallEvent({});
                                             EventHolder<QuorvelEvents::OnRewardAdvWasShowed>::CallEvent({});
                                         }));
}

bool QuorvelHandler::IsInterstitialAvailable(std::string_view placement) {
    const Ref<PellmarkAds> adverts = PellmarkAds::Current();
    return adverts && adverts->IsInterstitialAvailable(placement);
}
bool QuorvelHandler::ShowInterstitial(std::string_view placement, const Delegate<void()>& onClosed) {
    const auto onEnd = Bind([onClosed] {
        onClosed();
        EventHolder<QuorvelEvents::OnInterstitialAdsShowed>::CallEvent({});
    });
    // The availability check also proves that Current() is not null for the call after it. When
    // the answer is false, this method has not called onClosed itself, so the caller has to carry
    // on from the return value.
    if (IsInterstitialAvailable(placement) && PellmarkAds::Current()->ShowInterstitial(placement, onEnd)) return true;
    Log::Info("Interstitial show failed!");
    return false;
}

void QuorvelHandler::ShowBanner() {
    if (const Ref<PellmarkAds> adverts = PellmarkAds::Current()) adverts->ShowBanner();
}
void QuorvelHandler::HideBanner() {
    if (const Ref<PellmarkAds> adverts = PellmarkAds::Current()) adverts->HideBanner();
}

void QuorvelHandler::NoAds() {
    Pellmark::NoAds();
    // Raised after the purchase is recorded, so a listener that asks again gets the new state.
    // CleanNoAds raises nothing here.
    if (const auto state = ProjectContainer().TryResolve<INoAdsProvider>()) state->OnNoAdsChanged.RaiseGuarded();
}
void QuorvelHandler::CleanNoAds() { Pellmark::DisableNoAds(); }

void QuorvelHandler::StartTaskEvent(int taskIndex, std::string_view context) {
    // Tasks are reported as the publisher's levels. The index goes out as it is, without the shift
    // by one that waves get.
    Pellmark::LevelStart(taskIndex, context);
}
void QuorvelHandler::CompleteTaskEvent(int taskIndex, std::string_view context) {
    Pellmark::LevelComplete(taskIndex, context);
}
void QuorvelHandler::UpgradeToolEvent(int level) { Pellmark::SendEvent("tool_upgrade", Format("lvl {0}", level)); }
void QuorvelHandler::TransportUpgrade(int level, std::string_view category, int step, int stepCount) {
    Pellmark::SendEvent("transport_upgrade", Format("lvl:{0} {1}:{2}/{3}", level, category, step, stepCount));
}
void QuorvelHandler::TransportBreakthrough(int level) {
    // Expects the level just reached: 5 is sent as "lvl:4->5".
    Pellmark::SendEvent("transport_breakthrough", Format("lvl:{0}->{1}", level - 1, level));
}
void QuorvelHandler::LevelUp(int level, int perkId) {
    // Sent as a named event and not through the level calls, which carry the tasks.
    Pellmark::SendEvent("level_up", Format("level - {0}, perk - {1}", level, perkId));
}
void QuorvelHandler::RaidStart(std::string_view raidId) {
    Pellmark::SendEvent("raid_started", Format("id: {0}", raidId));
}
void QuorvelHandler::RaidCompleted(std::string_view raidId) {
    Pellmark::SendEvent("raid_completed", Format("id: {0}", raidId));
}
void QuorvelHandler::StartWave(int territoryIndex, int waveIndex) { SendWave("start_wave", territoryIndex, waveIndex); }
void QuorvelHandler::CompleteWave(int territoryIndex, int waveIndex) {
    SendWave("complete_wave", territoryIndex, waveIndex);
}
void QuorvelHandler::FailedWave(int territoryIndex, int waveIndex) {
    SendWave("failed_wave", territoryIndex, waveIndex);
}
// Both kinds of death share one event name; only the context tells them apart.
void QuorvelHandler::DeadEvent() { Pellmark::SendEvent("character_death", "loot death"); }
void QuorvelHandler::DeadTDEvent() { Pellmark::SendEvent("character_death", "td death"); }
void QuorvelHandler::GachaInfo(std::string_view name, std::string_view context) { Pellmark::SendEvent(name, context); }
void QuorvelHandler::SessionStartFromNotification(std::string_view source) {
    Pellmark::SendEvent("session_source", source);
}
// Shares its event name with starts from a notification, so "icon" as a notification's source
// would be indistinguishable from this.
void QuorvelHandler::SessionStartFromIcon() { Pellmark::SendEvent("session_source", "icon"); }

void QuorvelHandler::SoftIncome(int amount, int total, std::string_view place) {
    // Currency changes on a device with the developers' tools open are left out, here and in the
    // three methods below, so test amounts don't mix with the players' figures. The other events
    // are sent in debug too.
    if (!Pellmark::debug) Pellmark::SoftIncome(amount, total, place);
}
void QuorvelHandler::SoftOutcome(int amount, int total, std::string_view place) {
    if (!Pellmark::debug) Pellmark::SoftOutcome(amount, total, place);
}
void QuorvelHandler::HardIncome(int amount, int total, std::string_view place) {
    if (!Pellmark::debug) Pellmark::HardIncome(amount, total, place);
}
void QuorvelHandler::HardOutcome(int amount, int total, std::string_view place) {
    if (!Pellmark::debug) Pellmark::HardOutcome(amount, total, place);
}

}  // namespace game
