/*
 * Waits on the interpolated server time and then asks the server whether the moment has really
 * come. Start launches Run, which alternates between IsCompleted and the waiting until the server
 * agrees or the run is canceled. The derived class runs a second loop beside it that tells the
 * time left each second. Both loops share one cancel token, so Stop ends them together.
 */
#include "game/economy/timers/ServerTimeTimer.h"

#include "game/economy/timers/IServerTimeService.h"

namespace game {

ServerTimeTimer::ServerTimeTimer(IServerTimeService& serverTime) : _serverTime(serverTime) {
    // The method is virtual, so a ServerTimeTimerWithUpdate also tells its left time when the
    // validity changes.
    _serverTime.IsTimerValid().Subscribe(Bind<&ServerTimeTimer::UpdateTimerValidation>(this));
}

void ServerTimeTimer::Start() {
    if (!_isStarted) StartInternal(_run.Renew());
}
void ServerTimeTimer::StartInternal(CancelToken run) { Run(std::move(run)).Forget(); }

Task<> ServerTimeTimer::Run(CancelToken run) {
    _isStarted = true;
    bool isCompleted = false;
    {
        // Resets the flag on each way out, cancellation included; otherwise Start would do nothing
        // from then on.
        const Finally end([this] { _isStarted = false; });
        // The answer that should confirm the moment may move it away again.
        while (!(isCompleted = co_await IsCompleted(run))) {
            // Reads the target anew at each check, so a new one set during the waiting counts at
            // once.
            co_await Until([this] { return _serverTime.CurrentInterpolatedServerTime() >= _targetTime; }).With(run);
        }
    }
    if (!run.IsCanceled()) _onCompleted.Notify(true);
}

Task<bool> ServerTimeTimer::IsCompleted(CancelToken token) {
    // Until the answer is there, the time counts as not confirmed.
    _timerIsValid.Notify(false);
    const Task<DateTime> update = _serverTime.UpdateServerTime();
    const bool isAnswered = co_await update.With(token).Quiet();
    if (!isAnswered) co_return false;
    _timerIsValid.Notify(_serverTime.IsTimerValid().CurrentValue());
    // The answer is already there, so this only fetches it. It is compared with the target of this
    // moment, not with the one from when the question was sent.
    co_return co_await update >= _targetTime;
}

ServerTimeTimerWithUpdate::ServerTimeTimerWithUpdate(IServerTimeService& serverTime) : ServerTimeTimer(serverTime) {
    serverTime.OnServerTimeUpdated().Subscribe(Bind<&ServerTimeTimerWithUpdate::ForceUpdate>(this));
}

void ServerTimeTimerWithUpdate::ForceUpdate() {
    // With the target at 12:00:00 and the server time at 11:59:30 this tells 30 seconds; at
    // 12:00:10 it tells -10.
    _onTimerChanged.Notify(
        {TargetTime() - ServerTime().CurrentInterpolatedServerTime(), IsTimerValid().CurrentValue()});
}

void ServerTimeTimerWithUpdate::UpdateTimerValidation(const bool& validation) {
    ServerTimeTimer::UpdateTimerValidation(validation);
    ForceUpdate();
}

void ServerTimeTimerWithUpdate::StartInternal(CancelToken run) {
    // First, because the loop of TellEachSecond goes on only while IsStarted, and Run sets that
    // flag.
    ServerTimeTimer::StartInternal(run);
    TellEachSecond(std::move(run)).Forget();
}

Task<> ServerTimeTimerWithUpdate::TellEachSecond(CancelToken run) {
    while (IsStarted()) {
        co_await Seconds(1, ClockKind::Unscaled).With(run);
        // A pause holds back the telling, not the waiting for the moment. When it ends, the time
        // left is told at once.
        if (_isPaused) co_await Until([this] { return !_isPaused; }).With(run);
        ForceUpdate();
    }
}

}  // namespace game
