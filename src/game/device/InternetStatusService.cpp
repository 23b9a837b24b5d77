/*
 * Watches the connection by pinging several targets in a loop, with an extra check whenever the
 * app regains focus. Each check cancels the one before it, and its single result goes to Take,
 * which smooths out short failures and raises the events. Initialize loads the configuration
 * before it starts the loop.
 */
#include "game/device/InternetStatusService.h"

#include "game/assets/SOLoader.h"
#include "game/device/IAppStatusService.h"

#include <strings.h>

namespace game {

DEFINE_REFLECTION(InternetStatusServiceConfig, NoBase, CheckInterval, PingTimeout, FailuresBeforeOffline, PingTargets)
REGISTER_TYPE(InternetStatusServiceConfig);

bool HttpPingTarget::IsSuccessCode(int code) const {
    if (SuccessStatusCodes.empty()) return code >= 200 && code < 300;
    return std::ranges::find(SuccessStatusCodes, code) != SuccessStatusCodes.end();
}

HttpRequest HttpPingTarget::BuildRequest() const {
    // Case doesn't matter, and whatever isn't HEAD is sent as GET.
    return {.Method = strcasecmp(Method.c_str(), "HEAD") == 0 ? HttpMethod::Head : HttpMethod::Get, .Url = Url};
}

void InternetStatusService::Initialize() {
    _config = _loader.Load<InternetStatusServiceConfig>(InternetStatusServiceConfig::ConfigKey);
    _subscriptions.Add(_appStatus.OnFocus, Bind(this, [this] { CheckOnceAsync().Forget(); }));
    MonitorAsync().Forget();
}

void InternetStatusService::Dispose() {
    _subscriptions.Clear();
    // Ends the wait between checks, while the next line breaks off the check under way.
    _life.Cancel();
    _check.Cancel();
}

Task<> InternetStatusService::MonitorAsync() {
    if (!_config) {
        Log::Error("[InternetStatusService] Config failed to load - monitoring loop aborted.");
        co_return;
    }
    if (_config->PingTargets.empty()) {
        Log::Error("[InternetStatusService] PingTargets is null or empty.");
        co_return;
    }
    while (true) {
        co_await CheckOnceAsync();
        // The lower bound keeps an interval of zero from turning into a busy loop, and unscaled
        // time runs on while the game is paused.
        co_await Seconds(std::max(_config->CheckInterval, 0.25f), ClockKind::Unscaled).With(_life.Token());
    }
}

Task<> InternetStatusService::CheckOnceAsync() {
    if (!_config || _life.IsCanceled()) co_return;
    const CancelToken token = _check.Renew();
    bool isOnline = false;
    try {
        isOnline = co_await PingAnyAsync(token);
    } catch (const Canceled&) {
        co_return;
    } catch (const std::exception& exception) {
        // An unexpected error is logged and then counts as a failed check, since isOnline is still
        // false.
        Log::Error(std::string("[InternetStatusService] Check error: ") + exception.what());
    }
    // PingOneAsync turns cancellation into a plain false, so without this test a replaced check
    // would count as a failure.
    if (!token.IsCanceled()) Take(isOnline);
}

Task<bool> InternetStatusService::PingAnyAsync(CancelToken token) {
    // A source of its own lets the first success stop the other probes without cancelling the
    // whole check.
    const CancelSource any{token};
    std::vector<Task<bool>> probes;
    for (const HttpPingTarget& target : _config->PingTargets) probes.push_back(PingOneAsync(target, any));
    bool isOnline = false;
    // The await stands on the left so that it isn't short-circuited: every probe is waited for,
    // even after a success.
    for (const Task<bool>& probe : probes) isOnline = co_await probe || isOnline;
    co_return isOnline;
}

// The target comes by value, so the coroutine has its own copy while it waits.
Task<bool> InternetStatusService::PingOneAsync(HttpPingTarget target, CancelSource any) {
    HttpRequest request = target.BuildRequest();
    request.TimeoutSeconds =
        target.OverrideTimeoutSeconds > 0 ? target.OverrideTimeoutSeconds : std::max(_config->PingTimeout, 1);
    request.Cancel = any.Token();
    try {
        const HttpResponse answer = co_await _http.Send(std::move(request));
        if (answer.Result != HttpResult::Success || !target.IsSuccessCode(answer.Status)) co_return false;
    } catch (const Canceled&) {
        co_return false;
    }
    any.Cancel();  // one is enough
    co_return true;
}

void InternetStatusService::Take(bool isOnline) {
    // With FailuresBeforeOffline at 2, the first failure leaves the state connected and the second
    // ends it. A single success restores it at once.
    _consecutiveFailures = isOnline ? 0 : _consecutiveFailures + 1;
    const bool isConnected =
        isOnline || (_isConnected && _consecutiveFailures < std::max(_config->FailuresBeforeOffline, 1));
    if (std::exchange(_isConnected, isConnected) == isConnected) return;
    (isConnected ? OnConnected : OnDisconnected).RaiseGuarded();
}

void InternetStatusServiceInstaller::Install(Container& container) {
    container.Bind<IInternetStatusService, InternetStatusService>().To<InternetStatusService>().Single();
}

}  // namespace game
