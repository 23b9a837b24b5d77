/*
 * Decides whether a full-screen advert may come, shows one from the networks or one for another
 * game of the house, and tells the caller how it ended. Init keeps the units, and Begin sets the
 * loaders going once the SDK and the networks are up. _shown holds the advert under way: Show and
 * ShowOther fill it, End and EndOther empty it. The networks answer through HandleEvent,
 * HandleStep and End, with a timer that stands in for a missing answer; the other games answer
 * through EndOther.
 */
#include "game/publisher/PublisherAds.h"

#include "engine/audio/AudioListener.h"
#include "engine/phone/IPhoneBridge.h"
#include "game/core/PauseService.h"
#include "game/publisher/AdvertReports.h"
#include "game/publisher/ICrossPromoAds.h"
#include "game/publisher/PublisherRemoteConfig.h"
#include "game/publisher/PublisherSdk.h"

namespace game {

namespace {

/// An advert that says nothing at all won't come any more.
constexpr double SecondsForAWord = 30;
/// Of videos some networks tell only the end.
constexpr double SecondsForAVideo = 180;

Ref<PublisherAds> current;

Ref<ICrossPromoAds> Others() { return ProjectContainer().TryResolve<ICrossPromoAds>(); }
bool IsTrialOfOthers() {
    const Ref<ICrossPromoAds> others = Others();
    return others && others->IsTestMode();
}
bool HasOther(AdKind kind, std::string_view placement) {
    const Ref<ICrossPromoAds> others = Others();
    if (!others) return false;
    return kind == AdKind::Rewarded ? others->IsRewardedAdAvailable(placement)
                                    : others->IsInterstitialAdAvailable(placement);
}

// A placement that the remote config doesn't list counts as switched on; one that is listed needs
// exactly "on".
bool IsSwitchedOff(std::string_view placement) {
    const auto& places = PublisherRemoteConfig::adsPlacmentSettings;
    const auto place = std::ranges::find(places, placement, &PublisherAdsPlacements::placement);
    return place != places.end() && place->status != "on";
}
bool HasBanner() {
    const PublisherGameInternals& internals = PublisherRemoteConfig::gameInternalSettings;
    return internals.use_banner_version_settings ? PublisherRemoteConfig::adsInternalSettings.banner_enabled
                                                 : internals.banner_enabled;
}

}  // namespace

PublisherAds::PublisherAds(IAdverts& adverts)
    : _adverts(adverts),
      _rewarded(New<AdvertLoader>(adverts, AdKind::Rewarded)),
      _interstitial(New<AdvertLoader>(adverts, AdKind::Interstitial)),
      _banner(New<AdvertBanner>(adverts)) {
    current = Ref<PublisherAds>(this);
    _adverts.OnEvent.Add(Bind<&PublisherAds::HandleEvent>(this));
}
PublisherAds::~PublisherAds() { ReleaseGame(); }
Ref<PublisherAds> PublisherAds::Current() { return current; }

void PublisherAds::Init(const PublisherAdsInternals& units) {
    _units = units;
    _adverts.SetVerbose(false);
    _adverts.Start();
    Begin().Forget();
}

Task<> PublisherAds::Begin() {
    const auto isReady = [this] { return PublisherSdk::initialized && _adverts.IsStarted(); };
    if (!isReady()) co_await Until(isReady);
    if (const auto bridge = ProjectContainer().TryResolve<IPhoneBridge>()) bridge->CrashKey("ads_init", "");
    if (PublisherRemoteConfig::mediation_debugger) _adverts.OpenDebugger();
    AdvertReports::Networks(_adverts.Networks());
    // Videos that she asks for are loaded even for a player without adverts; SetUpInterruptions
    // leaves out only the other kinds.
    if (PublisherRemoteConfig::gameInternalSettings.rewarded_enabled) _rewarded->Begin(_units.rewarded_id);
    if (!HasBanner()) PublisherSdk::SendOwnEvent("banner_disabled", "Banner disabled in remote config.");
    // Must be set before SetUpInterruptions, which returns at once without it.
    _hasBegun = true;
    SetUpInterruptions();
}

void PublisherAds::SetUpInterruptions() {
    if (!_hasBegun || PublisherSdk::IsNoAds()) return;
    if (PublisherRemoteConfig::gameInternalSettings.interstitial_enabled) _interstitial->Begin(_units.interstitial_id);
    if (HasBanner() && PublisherRemoteConfig::adsConfig.banner_init_after_level < 1) _banner->Begin(_units.banner_id);
}

void PublisherAds::ShowBanner() {
    const PublisherAdsConfig& config = PublisherRemoteConfig::adsConfig;
    if (PublisherSdk::IsNoAds() || config.disabel_banner) return;
    // Only a banner that hasn't begun asks for the level: with banner_init_after_level 5 nothing
    // happens at level 4, and at level 5 it begins and is shown.
    if (!_banner->HasBegun() && config.banner_init_after_level > 0) {
        if (!_hasBegun || !HasBanner() || PublisherSdk::CurrentLevel() < config.banner_init_after_level) return;
        _banner->Begin(_units.banner_id);
    }
    _banner->Show();
}

// Videos that the player asks for

bool PublisherAds::IsRewardedAvailable(std::string_view placement) const {
    if (PaysAtOnce(placement)) return true;
    if (_shown || !_adverts.IsStarted()) return false;
    const bool hasOwn = !IsSwitchedOff(placement) && _rewarded->IsReady();
    return hasOwn || HasOther(AdKind::Rewarded, placement);
}
bool PublisherAds::PaysAtOnce(std::string_view placement) const {
    return !_adverts.CanBeSeen() && !IsSwitchedOff(placement);
}
void PublisherAds::ShowRewarded(std::string_view placement, Delegate<void(bool)> onResult) {
    const bool isNextOneLate = _shown || !_rewarded->IsReady();
    if (PaysAtOnce(placement) && isNextOneLate) {  // nobody would see it, so nobody needs to wait for it
        // One frame later, because the answer must not come within the call. _shown stays as it
        // is, so an advert under way isn't disturbed.
        AfterFrames(1, Bind(this, [onResult = std::move(onResult)] { onResult(true); }));
        return;
    }
    const bool hasOwn = !IsSwitchedOff(placement) && _rewarded->IsReady();
    const bool isOther = !hasOwn || IsTrialOfOthers();
    isOther ? ShowOther(AdKind::Rewarded, placement, std::move(onResult))
            : Show(AdKind::Rewarded, placement, std::move(onResult));
    _times.RestartVideo();
}

// Adverts that interrupt her

bool PublisherAds::IsTimeFor(std::string_view placement) const {
    return !_shown && _adverts.IsStarted() && !PublisherSdk::IsNoAds() &&
           !PublisherRemoteConfig::adsConfig.disabel_interstitial && !IsSwitchedOff(placement) && _times.IsDue();
}
bool PublisherAds::IsInterstitialAvailable(std::string_view placement) const {
    if (!IsTimeFor(placement)) return false;
    // While an own one is being fetched the answer is no, and the other games aren't asked.
    return _interstitial->IsReady() || (!_interstitial->IsFetching() && HasOther(AdKind::Interstitial, placement));
}
bool PublisherAds::ShowInterstitial(std::string_view placement, const Delegate<void()>& onClosed) {
    if (!IsTimeFor(placement)) return false;
    const bool isOther = !_interstitial->IsReady() || IsTrialOfOthers();
    // In test mode this refuses even when an own one is ready, if the other games have none.
    if (isOther && !HasOther(AdKind::Interstitial, placement)) return false;
    _times.Begin(isOther);
    const auto onResult = Bind([onClosed](bool) { onClosed(); });
    isOther ? ShowOther(AdKind::Interstitial, placement, onResult) : Show(AdKind::Interstitial, placement, onResult);
    return true;
}

// One that fills the screen

void PublisherAds::Show(AdKind kind, std::string_view placement, Delegate<void(bool)> onResult) {
    // Filled before the networks are called, since HandleEvent passes on only steps that match
    // _shown.
    _shown = {.Kind = kind, .OnResult = std::move(onResult)};
    _placements[kind] = placement;
    AdvertReports::Step(kind, "start", placement);
    Loader(kind).Take();
    WaitForWord(kind == AdKind::Rewarded ? SecondsForAVideo : SecondsForAWord);
    try {
        _adverts.Show(kind, Loader(kind).Unit(), std::string(placement));
    } catch (const std::exception& error) {
        Log::Exception(error);
        // The failure goes through the timer instead of ending the advert here, where the caller
        // is still inside its own call.
        WaitForWord(0);
    }
}
void PublisherAds::WaitForWord(double seconds) {
    _patience.Cancel();
    // Reads _shown when the time is up, so End has to cancel the timer whenever it empties _shown.
    // The made-up event takes the path of a real one, so reports and the loader hear of it too.
    const auto fail = Bind(this, [this] { HandleEvent({.Step = AdStep::DisplayFailed, .Kind = _shown->Kind}); });
    _patience = After(seconds, fail, ClockKind::Unscaled);
}

void PublisherAds::ShowOther(AdKind kind, std::string_view placement, Delegate<void(bool)> onResult) {
    // HadBanner has to be read before the banner is hidden below.
    _shown = {.Kind = kind, .OnResult = std::move(onResult), .IsOther = true, .HadBanner = _banner->IsShowing()};
    _placements[kind] = placement;
    // Only videos get here without an advert, as ShowInterstitial has asked already; they end
    // unrewarded a frame later.
    if (!HasOther(kind, placement)) {
        AfterFrames(1, Bind(this, [this] { EndOther(false); }));
        return;
    }
    _banner->Hide();
    const Ref<ICrossPromoAds> others = Others();
    if (kind == AdKind::Rewarded) return others->ShowRewardedAd(placement, Bind<&PublisherAds::EndOther>(this));
    others->ShowInterstitialAd(placement, Bind(this, [this] { EndOther(false); }));
}
void PublisherAds::EndOther(bool isEarned) {
    // Drops an answer that comes a second time or while an own advert is under way.
    if (!_shown || !_shown->IsOther) return;
    const Shown ended = std::move(*_shown);
    // Emptied before the caller is told, so that he may start the next advert from his callback.
    _shown.reset();
    ended.Kind == AdKind::Rewarded ? _times.RestartVideo() : _times.Restart();
    if (ended.HadBanner) ShowBanner();  // unless she has paid for none meanwhile
    ended.OnResult(isEarned);
}

void PublisherAds::HandleEvent(const AdEvent& event) {
    const bool isBanner = event.Kind == AdKind::Banner;
    // Events can come after the advert has ended, so the placement is taken from _placements and
    // not from _shown.
    AdvertReports::Event(event, isBanner ? "banner" : _placements[event.Kind]);
    if (isBanner) return _banner->HandleEvent(event);
    Loader(event.Kind).HandleEvent(event);
    if (event.Step == AdStep::LoadFailed) _placements.erase(event.Kind);
    if (_shown && !_shown->IsOther && _shown->Kind == event.Kind) HandleStep(event.Step);
}

void PublisherAds::HandleStep(AdStep step) {
    switch (step) {
        case AdStep::Displayed:
            _patience.Cancel();
            if (_shown->Kind == AdKind::Interstitial) _times.Restart();
            return HoldGame();
        case AdStep::Rewarded:
            // Takes the callback out, so End finds an empty one. Rewarded and then Hidden tells
            // true once; Hidden alone tells false.
            return std::exchange(_shown->OnResult, {})(true);
        case AdStep::Hidden:
        case AdStep::DisplayFailed:
            return End(step);
        default:
            return;
    }
}

void PublisherAds::End(AdStep step) {
    const Shown ended = std::move(*_shown);
    _shown.reset();
    _patience.Cancel();
    ReleaseGame();
    Loader(ended.Kind).Continue();
    // A failed interstitial restarts the times as a closed one does; a failed video leaves them
    // alone.
    if (ended.Kind == AdKind::Interstitial) {
        _times.Restart();
    } else if (step == AdStep::Hidden) {
        _times.EndVideo();
    }
    ended.OnResult(false);  // whoever has his reward is heard no more
}

void PublisherAds::HoldGame() {
    _silence = AudioListener::HoldMute();
    _pause = ProjectContainer().TryResolve<PauseService>();
    if (_pause) _pause->Pause(PauseID::Advert);
}
void PublisherAds::ReleaseGame() {
    _silence = nullptr;
    // The exchange lets each pause be lifted once: after an advert that failed before it was
    // displayed, or in the destructor, there may be none to lift.
    if (const Ref<PauseService> pause = std::exchange(_pause, nullptr)) pause->Unpause(PauseID::Advert);
}

}  // namespace game
