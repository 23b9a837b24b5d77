/*
 * Brings the publisher layer up in one chain of coroutines that the constructor starts.
 * InitRoutine awaits consent, the advertising id and the remote config in turn, and only then
 * starts the session, attribution and adverts. Run catches what InitRoutine throws, marks the
 * layer as initialized in either case, then reports and starts the pings. The results lie in
 * statics, which the destructor resets.
 */
#include "game/publisher/PellmarkStartup.h"

#include "engine/data/Prefs.h"
#include "engine/device/Device.h"
#include "engine/phone/IPhoneBridge.h"
#include "game/device/IAppStatusService.h"
#include "game/publisher/Pellmark.h"
#include "game/publisher/PellmarkAds.h"
#include "game/publisher/PellmarkAttribution.h"
#include "game/publisher/PellmarkConfig.h"
#include "game/publisher/PellmarkInfo.h"
#include "game/publisher/PellmarkInstall.h"
#include "game/publisher/PellmarkLocalization.h"
#include "game/publisher/PellmarkManager.h"
#include "game/publisher/PellmarkOfflineManager.h"
#include "game/publisher/PellmarkPing.h"
#include "game/publisher/PellmarkRemoteConfig.h"

namespace game {

namespace {

/// Neither the player nor the phone may keep the game from starting.
constexpr double SecondsForAnAnswer = 5;
constexpr int SecondsAwayForANewSession = 120;
constexpr std::string_view PellmarkVersion = "05-02-2025";

}  // namespace

PellmarkStartup::PellmarkStartup(Services services) : _services(services) {
    _stopwatch.Start();
    Pellmark::initialized = false;
    PellmarkLocalization::Setup(_services.Phone.SystemLanguage());
    Pellmark::info = PellmarkInstall::Recognise(_services.Phone, _services.Application);
    // The attribution saves this key, so a source learned in an earlier run is known here from the
    // start.
    PellmarkManager::source = Prefs::GetText("pellmark_source");
    Pellmark::info.installStore = _services.Bridge.InstallStore();
    _services.Bridge.StartPush();
    _services.AppStatus.OnUnfocus.Add(Bind<&PellmarkStartup::HandleUnfocus>(this));
    _services.AppStatus.OnFocus.Add(Bind<&PellmarkStartup::HandleFocus>(this));
    Run().Forget();
}
PellmarkStartup::~PellmarkStartup() {
    Pellmark::initialized = false;
    Pellmark::info = {};
    PellmarkManager::source.clear();
}

Task<> PellmarkStartup::Run() {
    try {
        co_await InitRoutine();
    } catch (const std::exception& error) {
        Log::Exception(error);
    }
    // Stands after the catch, so a step that throws skips the rest of InitRoutine but can't leave
    // the game waiting for this flag.
    Pellmark::initialized = true;
    Report();
    _services.Ping.PingRoutine().Forget();
    if (PellmarkRemoteConfig::gameInternalSettings.offline_time_enabled) {
        _services.OfflineTime.OfflineTimePingRoutine().Forget();
    }
    Pellmark::SendOwnEvent("ads_timing_config", PellmarkRemoteConfig::adsConfig.Status());
}

Task<> PellmarkStartup::InitRoutine() {
    IPhoneBridge& bridge = _services.Bridge;
    co_await AskConsent();
    co_await FindAdvertisingId();
    bridge.CrashKey("app_init", "");
    // Awaited before the steps below, because they read gameSettings and adsInternalSettings.
    co_await _services.RemoteConfig.RemoteConfigRoutine();
    bridge.CrashKey("remote_config_init", "");
    PellmarkInstall::KeepFirstVersion(Pellmark::info);
    StartSession();
    _services.Attribution.Init();
    bridge.CrashKey("adjust_init", "");
    if (!PellmarkRemoteConfig::gameSettings.facebook_id.empty()) bridge.StartSocial();
    _services.Adverts.Init(PellmarkRemoteConfig::adsInternalSettings);
}

Task<> PellmarkStartup::AskConsent() {
    _services.Bridge.ShowConsent(Bind(this, [this](const std::string&) { _hasConsentAnswer = true; }));
    // Asked at 100, the wait ends with her answer, whatever it says, or at the first check after
    // 105.
    const double end = Clock::Now(ClockKind::Unscaled) + SecondsForAnAnswer;
    co_await Until([this, end] { return _hasConsentAnswer || Clock::Now(ClockKind::Unscaled) > end; });
}

Task<> PellmarkStartup::FindAdvertisingId() {
    IPhoneBridge& bridge = _services.Bridge;
    bridge.FindAdvertisingId();
    const double end = Clock::Now(ClockKind::Unscaled) + SecondsForAnAnswer;
    const auto isOver = [&bridge, end] {
        return !bridge.IsFindingAdvertisingId() || Clock::Now(ClockKind::Unscaled) > end;
    };
    if (!isOver()) co_await Until(isOver);
    // The wait ends for either of two reasons, so the search is asked about again: if it still
    // runs, the time is up and no id is read.
    Pellmark::info.deviceIDFA =
        bridge.IsFindingAdvertisingId() ? "00000000-0000-0000-0000-000000000000" : bridge.AdvertisingId();
}

void PellmarkStartup::StartSession() {
    _services.Bridge.Start(PellmarkConfig::AppToken(), _services.Config.GameId);
    // Has to follow Start, or the id would not be that of the session just begun.
    Pellmark::info.sessionId = _services.Bridge.SessionId();
}

void PellmarkStartup::Report() const {
    _services.Bridge.CrashKey("app_start", "");
    Pellmark::SendOwnEvent("app_start",
                           Format("{0}; Load time: {1}ms", PellmarkVersion, _stopwatch.Elapsed().TotalMilliseconds()));
    Pellmark::SendOwnEvent("app_store", Pellmark::info.installStore);
    Pellmark::SendOwnEvent("fcm_token", _services.Bridge.PushToken());
}

/// She may not come back: phones end games that nobody looks at.
void PellmarkStartup::HandleUnfocus() {
    _leftAt = DateTime::UtcNow();
    Prefs::Save();
}
/// Who was away for long begins a new session.
void PellmarkStartup::HandleFocus() {
    // A focus during startup is ignored, since InitRoutine starts the session itself.
    if (!Pellmark::initialized || !_leftAt) return;
    // Away for 119 seconds she keeps her session; from 120 on a new one begins.
    if (DateTime::UtcNow() - *_leftAt < TimeSpan::FromSeconds(SecondsAwayForANewSession)) return;
    StartSession();
    Pellmark::SendOwnEvent("app_start", "");
}

}  // namespace game
