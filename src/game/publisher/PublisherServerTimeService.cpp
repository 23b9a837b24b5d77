/*
 * Keeps the server's time as an offset to the device's clock, so that it can be read at any moment
 * without a request. UpdateServerTime is the polite way in: it waits for the remote settings,
 * joins a running refresh and is throttled. Focus and the periodic loop call ForceUpdateTime
 * directly, which tries several times and stores the offset. The flag _isForcingUpdate keeps two
 * refreshes from overlapping.
 */
#include "game/publisher/PublisherServerTimeService.h"

#include "game/device/IAppStatusService.h"
#include "game/publisher/IServerTimeSource.h"
#include "game/publisher/PublisherTuning.h"

namespace game {

namespace {

constexpr double SecondsBetweenAttempts = 0.5;
constexpr double SecondsForAnAnswer = 10;
constexpr int MaxFailures = 5;
constexpr double MinutesBetweenRefreshes = 15;

// A setting that can't be read counts as both switches off. Were the exception let out,
// _remoteData would stay empty and UpdateServerTime would wait without end.
ServerTimeRemoteData ReadRemoteData() {
    try {
        return Json::Read<ServerTimeRemoteData>(PublisherTuning::remoteConfig.QAServerTimeSetting, Json::Mode::Remote);
    } catch (const std::exception& error) {
        Log::Exception(error);
        return {};
    }
}

}  // namespace

PublisherServerTimeService::PublisherServerTimeService(IAppStatusService& appStatusService,
                                                       Optional<IServerTimeSource> source)
    : _appStatusService(appStatusService), _source(std::move(source)) {}

// Local mode drops only the offset; the cheat time counts in both modes. With the server 10
// seconds ahead, 12:05:00 on the device reads as 12:05:10.
DateTime PublisherServerTimeService::CurrentInterpolatedServerTime() const {
    return DateTime::UtcNow() + (_isLocal ? TimeSpan::Zero : _aheadOfDevice) + _cheatAdditionalTime;
}

void PublisherServerTimeService::Initialize() {
    if (!std::exchange(_isInitializing, true)) InitializeAsync().Forget();
}

Task<> PublisherServerTimeService::InitializeAsync() {
    co_await NextFrame();
    // Filling this releases the callers that wait in UpdateServerTime. Nothing suspends before
    // _isLocal is set, so they find both values in place.
    _remoteData = ReadRemoteData();
    _isLocal = _remoteData->QA_UseLocalTime;
    _appStatusService.OnFocus.Add(Bind<&PublisherServerTimeService::HandleFocusGain>(this));
    _appStatusService.OnUnfocus.Add(Bind<&PublisherServerTimeService::ForgetLastAttempt>(this));
    const DateTime loginTime = co_await UpdateServerTime();
    _logger.QALog([&] {
        return Format("Server time initilized with params -> Is Local Time: {0}, Login Time: {1}", _isLocal,
                      loginTime.ToText());
    });
    // Notified even if the server gave no answer; whether the time can be relied on is told by
    // _isValid.
    _isInitialized.Notify(true);
    RefreshNowAndThen().Forget();
}

Task<DateTime> PublisherServerTimeService::UpdateServerTime() {
    if (!_remoteData) co_await Until([this] { return _remoteData.has_value(); });
    if (_isLocal) co_return CurrentInterpolatedServerTime();
    if (_isForcingUpdate) {
        // Until it has its answer, a device clock that was moved would pass for the server's.
        co_await Until([this] { return !_isForcingUpdate; });
        co_return CurrentInterpolatedServerTime();
    }
    if (SinceLastAttempt().TotalSeconds() <= SecondsBetweenAttempts) {
        LogUpdate([&] {
            return Format(
                "Server time update was canceled by trotrling time. Last trotling time: {0}. CurrentTime {1}. "
                "Trotling time: {2}",
                _lastAttempt.ToText(), DateTime::UtcNow().ToText(), SecondsBetweenAttempts);
        });
        co_return CurrentInterpolatedServerTime();
    }
    const bool isUpdated = co_await ForceUpdateTime();
    // Only this path raises the event: refreshes on focus or from the loop change the offset
    // without it.
    if (isUpdated) _onDateTimeUpdated.Notify(CurrentInterpolatedServerTime());
    SetValid(isUpdated);
    co_return CurrentInterpolatedServerTime();
}

// Doesn't look at _isLocal, so the offset stays fresh for a later switch back to the server.
Task<bool> PublisherServerTimeService::ForceUpdateTime() {
    if (!_remoteData || _isForcingUpdate) co_return false;
    _isForcingUpdate = true;
    // Clears the flag on every way out, an exception included; callers waiting in UpdateServerTime
    // depend on that.
    const Finally end([this] { _isForcingUpdate = false; });
    _lastAttempt = DateTime::UtcNow();
    LogUpdate([&] {
        return Format("Before update: lastTrot={0}, now={1}", _lastAttempt.ToText(),
                      CurrentInterpolatedServerTime().ToText());
    });
    // Without a source, five rounds of half a second each end in failure after about 2.5 seconds.
    for (int failures = 0; failures < MaxFailures; ++failures) {
        const std::optional<DateTime> time = co_await RequestTime();
        if (!time) continue;
        // Measured when the answer arrives: server 12:00:10 against device 12:00:00 stores plus 10
        // seconds.
        _aheadOfDevice = *time - DateTime::UtcNow();
        SetValid(true);
        LogUpdate([&] {
            return Format(" Server time was updated {0}. Current interpolated time: {1}", time->ToText(),
                          CurrentInterpolatedServerTime().ToText());
        });
        co_return true;
    }
    SetValid(false);
    co_return false;
}

Task<std::optional<DateTime>> PublisherServerTimeService::RequestTime() {
    try {
        if (_source) {
            CancelSource timeout;
            timeout.CancelAfter(SecondsForAnAnswer);
            const Task<std::optional<DateTime>> request = _source->GetServerTimeAsync();
            const bool isAnswered = co_await request.With(timeout.Token()).Quiet();
            // A timeout has already cost its ten seconds, so the next attempt follows without the
            // pause below.
            if (!isAnswered) co_return std::nullopt;
            if (const std::optional<DateTime> time = co_await request) co_return time;
        }
    } catch (const std::exception& error) {
        Log::Exception(error);
    }
    co_await Seconds(SecondsBetweenAttempts, ClockKind::Unscaled);
    co_return std::nullopt;
}

Task<> PublisherServerTimeService::RefreshNowAndThen() {
    while (true) {
        // ForceUpdateTime moves _lastAttempt even when it fails, so a failed round also waits a
        // quarter of an hour.
        co_await Until([this] { return SinceLastAttempt().TotalMinutes() > MinutesBetweenRefreshes; });
        co_await ForceUpdateTime();
        co_await Seconds(2, ClockKind::Unscaled);
    }
}

void PublisherServerTimeService::HandleFocusGain() {
    ForgetLastAttempt();
    ForceUpdateTime().Forget();
}
void PublisherServerTimeService::ForgetLastAttempt() {
    // Puts the last attempt just far enough back for the throttle to let the next request through
    // once the clock moves on.
    _lastAttempt = DateTime::UtcNow() - TimeSpan::FromSeconds(SecondsBetweenAttempts);
}

/// Whichever way the device's clock was moved.
TimeSpan PublisherServerTimeService::SinceLastAttempt() const {
    // A clock set back by an hour gives minus 60 minutes; taken as 60, it triggers a refresh
    // instead of blocking requests for an hour.
    const TimeSpan passed = DateTime::UtcNow() - _lastAttempt;
    return passed < TimeSpan::Zero ? -passed : passed;
}

void PublisherServerTimeService::SetValid(bool isValid) {
    if (_isValid.CurrentValue() != isValid) _isValid.Notify(isValid);
}

void PublisherServerTimeService::LogUpdate(const ILogger::BuildString& text) const {
    // Takes a builder rather than a text, so nothing is formatted while the switch is off or not
    // yet read.
    if (_remoteData && _remoteData->QA_LogAllTimeUpdates) _logger.QALog(text);
}

void ServerTimeServiceProjectInstaller::Install(Container& container) {
    container.Bind<IServerTimeService, PublisherServerTimeService>().To<PublisherServerTimeService>().Single();
}

}  // namespace game
