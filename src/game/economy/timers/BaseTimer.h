/*
 * Holds the state of one countdown: its name, its planned times, its present end and those who
 * wait for it. TimerService creates it, moves the end with SetEnd and drives it with Tick, while
 * others see it as an ITimer. The planned end serves the total duration and the present end the
 * time left, which is how a skip moves the progress on.
 */
#pragma once

#include "game/economy/timers/ITimer.h"

namespace game {

class ITimeProvider;

class BaseTimer final : public Object, public ITimer {
public:
    BaseTimer(const ITimeProvider& clock, std::string id, DateTime start, DateTime originalEnd, DateTime end);

    const std::string& ID() const override { return _id; }
    TimeSpan Time() const override;
    TimeSpan TotalDuration() const override { return _originalEnd - _start; }
    int TimeInSeconds() const override;
    int TotalDurationInSeconds() const override;
    float Progress() const override;
    bool IsCompleted() const override;
    void AddCallback(Delegate<void()> onCompleteCallback) override;
    void RemoveCallback(const Delegate<void()>& onCompleteCallback) override;

    DateTime StartTime() const { return _start; }
    DateTime OriginalEndTime() const { return _originalEnd; }
    /// After skips and completion.
    DateTime ModifiedEndTime() const { return _end; }

    // For the service. Listeners that fail don't keep the others from hearing.

    void Tick(DateTime now);
    // Tells nobody: callbacks run with the next Tick, even if the new end is already past.
    void SetEnd(DateTime end) { _end = end; }
    /// Nobody hears of it any more.
    void Dispose();

private:
    // A reference, so the clock has to outlive the timer and every handle to it.
    const ITimeProvider& _clock;
    std::string _id;
    DateTime _start;
    DateTime _originalEnd;
    DateTime _end;
    // Emptied by the Tick that finds the timer completed, so each entry runs once.
    std::vector<Delegate<void()>> _onComplete;
};

}  // namespace game
