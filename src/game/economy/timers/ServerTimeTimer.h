#pragma once

#include "game/core/ReactiveField.h"

namespace game {

class IServerTimeService;

/// Waits for a moment of the server's time, such as the end of an offer. Nothing of it is saved.
class ServerTimeTimer : public Object {
public:
    explicit ServerTimeTimer(IServerTimeService& serverTime);

    DateTime TargetTime() const { return _targetTime; }
    /// Also while it is waiting.
    void SetupNewTargetTime(DateTime targetTime) { _targetTime = targetTime; }

    /// Does nothing while it is waiting.
    void Start();
    /// Ends the waiting without completion.
    void Stop() { _run.Cancel(); }
    bool IsStarted() const { return _isStarted; }

    /// Asks the server. False when the token fires before the answer.
    Task<bool> IsCompleted(CancelToken token = {});
    /// Once the server has confirmed that the moment is there. Stays true.
    IReactiveField<bool>& OnCompleted() { return _onCompleted; }
    /// Whether the time can be trusted.
    IReactiveField<bool>& IsTimerValid() { return _timerIsValid; }

protected:
    virtual void StartInternal(CancelToken run);
    virtual void UpdateTimerValidation(const bool& validation) { _timerIsValid.Notify(validation); }

    IServerTimeService& ServerTime() const { return _serverTime; }

private:
    Task<> Run(CancelToken run);

    IServerTimeService& _serverTime;
    DateTime _targetTime;
    CancelSource _run;
    bool _isStarted = false;
    ReactiveField<bool> _timerIsValid{false};
    ReactiveField<bool> _onCompleted{false};
};

/// Tells what is left, once a second while it is waiting.
class ServerTimeTimerWithUpdate final : public ServerTimeTimer {
public:
    struct LeftTime {
        TimeSpan Left;  // negative after the moment
        bool IsValid = false;
    };

    explicit ServerTimeTimerWithUpdate(IServerTimeService& serverTime);

    IReactiveField<LeftTime>& OnLeftTimeChanged() { return _onTimerChanged; }
    void PauseUpdate() { _isPaused = true; }
    void ResumeUpdate() { _isPaused = false; }
    /// Tells it now, also in a pause.
    void ForceUpdate();

private:
    void StartInternal(CancelToken run) override;
    void UpdateTimerValidation(const bool& validation) override;
    Task<> TellEachSecond(CancelToken run);

    ReactiveField<LeftTime> _onTimerChanged;
    bool _isPaused = false;
};

}  // namespace game
