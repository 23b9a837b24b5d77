/*
 * Runs the publisher layer's start-up as one coroutine begun by the constructor: consent,
 * advertising id, remote configuration, session, attribution, adverts. Results go into the static
 * PublisherSdk::info, which later steps and events read. When the sequence ends, by success or
 * exception, Run sets PublisherSdk::initialized and only then sends events and starts the pings.
 * Afterwards the object watches the focus and begins a new session after a long absence.
 */
#include "game/publisher/PublisherStartup.h"

#include "engine/data/Prefs.h"
#include "engine/device/Device.h"
#include "engine/phone/IPhoneBridge.h"
#include "game/device/IAppStatusService.h"
#include "game/publisher/PublisherAds.h"
#include "game/publisher/PublisherAttribution.h"
#include "game/publisher/PublisherConfig.h"
#include "game/publisher/PublisherInfo.h"
#include "game/publisher/PublisherInstall.h"
#include "game/publisher/PublisherLocalization.h"
#include "game/publisher/PublisherOfflineManager.h"
#include "game/publisher/PublisherPing.h"
#include "game/publisher/PublisherRemoteConfig.h"
#include "game/publisher/PublisherSdk.h"
#include "game/publisher/PublisherTuning.h"

namespace game {

namespace {

/// Neither the player nor the phone may keep the game from starting.
constexpr double SecondsForAnAnswer = 5;
constexpr int SecondsAwayForANewSession = 120;
constexpr std::string_view PublisherVersion = "05-02-2025";

}  // namespace

PublisherStartup::PublisherStartup(Services services) : _services(services) {
    _stopwatch.Start();
    PublisherSdk::initialized = false;
    PublisherLocalization::Setup(_services.Phone.SystemLanguage());
    // Replaces info as a whole, so the install store has to be filled in after it.
    PublisherSdk::info = PublisherInstall::Recognise(_services.Phone, _services.Application);
    PublisherTuning::source = Prefs::GetText("pellmark_source");
    PublisherSdk::info.installStore = _services.Bridge.InstallStore();
    _services.Bridge.StartPush();
    _services.AppStatus.OnUnfocus.Add(Bind<&PublisherStartup::HandleUnfocus>(this));
    _services.AppStatus.OnFocus.Add(Bind<&PublisherStartup::HandleFocus>(this));
    Run().Forget();
}
PublisherStartup::~PublisherStartup() {
    // These are statics and would outlive the object, so they are reset here.
    PublisherSdk::initialized = false;
    PublisherSdk::info = {};
    PublisherTuning::source.clear();
}

Task<> PublisherStartup::Run() {
    try {
        // An exception skips the remaining steps, but the start still completes: if the remote
        // configuration throws, no session is started and the adverts are not set up, yet
        // initialized becomes true.
        co_await InitRoutine();
    } catch (const std::exception& error) {
        Log::Exception(error);
    }
    // Has to come before Report, since events are not sent until this is set.
    PublisherSdk::initialized = true;
    Report();
    _services.Ping.PingRoutine().Forget();
    if (PublisherRemoteConfig::gameInternalSettings.offline_time_enabled) {
        _services.OfflineTime.OfflineTimePingRoutine().Forget();
    }
    PublisherSdk::SendOwnEvent("ads_timing_config", PublisherRemoteConfig::adsConfig.Status());
}

Task<> PublisherStartup::InitRoutine() {
    IPhoneBridge& bridge = _services.Bridge;
    co_await AskConsent();
    co_await FindAdvertisingId();
    bridge.CrashKey("app_init", "");
    // The steps below and Run read the static settings, such as facebook_id and the advert
    // settings, so they come after this. The crash keys around it mark how far the start got.
    co_await _services.RemoteConfig.RemoteConfigRoutine();
    bridge.CrashKey("remote_config_init", "");
    PublisherInstall::KeepFirstVersion(PublisherSdk::info);
    StartSession();
    _services.Attribution.Init();
    bridge.CrashKey("adjust_init", "");
    if (!PublisherRemoteConfig::gameSettings.facebook_id.empty()) bridge.StartSocial();
    _services.Adverts.Init(PublisherRemoteConfig::adsInternalSettings);
}

Task<> PublisherStartup::AskConsent() {
    // Only the arrival of an answer counts here; its content is not looked at. After five seconds
    // the start goes on, and a late answer merely sets the flag.
    _services.Bridge.ShowConsent(Bind(this, [this](const std::string&) { _hasConsentAnswer = true; }));
    // The unscaled clock keeps the limit at real seconds, whatever the game does with its own
    // time.
    const double end = Clock::Now(ClockKind::Unscaled) + SecondsForAnAnswer;
    co_await Until([this, end] { return _hasConsentAnswer || Clock::Now(ClockKind::Unscaled) > end; });
}

Task<> PublisherStartup::FindAdvertisingId() {
    IPhoneBridge& bridge = _services.Bridge;
    bridge.FindAdvertisingId();
    const double end = Clock::Now(ClockKind::Unscaled) + SecondsForAnAnswer;
    const auto isOver = [&bridge, end] {
        return !bridge.IsFindingAdvertisingId() || Clock::Now(ClockKind::Unscaled) > end;
    };
    // Checked once first, so a search that is already over costs no wait.
    if (!isOver()) co_await Until(isOver);
    // Asked again because the wait ends in two ways: a search still running here means that the
    // time ran out, and the bridge's id is not read.
    PublisherSdk::info.deviceIDFA =
        bridge.IsFindingAdvertisingId() ? "00000000-0000-0000-0000-000000000000" : bridge.AdvertisingId();
}

void PublisherStartup::StartSession() {
    _services.Bridge.Start(PublisherConfig::AppToken(), _services.Config.GameId);
    // Read after Start, and again for each new session, so that info carries the id of the current
    // one.
    PublisherSdk::info.sessionId = _services.Bridge.SessionId();
}

void PublisherStartup::Report() const {
    _services.Bridge.CrashKey("app_start", "");
    // The load time runs from the constructor to here. HandleFocus sends the same event with an
    // empty context, which tells a return from a fresh start.
    PublisherSdk::SendOwnEvent(
        "app_start", Format("{0}; Load time: {1}ms", PublisherVersion, _stopwatch.Elapsed().TotalMilliseconds()));
    PublisherSdk::SendOwnEvent("app_store", PublisherSdk::info.installStore);
    PublisherSdk::SendOwnEvent("fcm_token", _services.Bridge.PushToken());
}

/// She may not come back: phones end games that nobody looks at.
void PublisherStartup::HandleUnfocus() {
    _leftAt = DateTime::UtcNow();
    Prefs::Save();
}
/// Who was away for long begins a new session.
void PublisherStartup::HandleFocus() {
    if (!PublisherSdk::initialized || !_leftAt) return;
    // Away for 119 seconds keeps the session; 120 seconds begins a new one.
    if (DateTime::UtcNow() - *_leftAt < TimeSpan::FromSeconds(SecondsAwayForANewSession)) return;
    StartSession();
    PublisherSdk::SendOwnEvent("app_start", "");
}

}  // namespace game
