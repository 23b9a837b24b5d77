#pragma once

namespace game {

struct TimerSkipData {
    TimeSpan TimeBeforeSkip;
    TimeSpan TimeAfterSkip;
    TimeSpan SkipTime;
};

/// A countdown that goes on while the game is closed. A handle stays readable when its timer was removed or replaced,
/// but hears nothing any more.
class ITimer {
public:
    virtual ~ITimer() = default;
    virtual const std::string& ID() const = 0;
    /// What is left, down to zero.
    virtual TimeSpan Time() const = 0;
    /// As it was planned at the start: skips don't change it, but move the progress on.
    virtual TimeSpan TotalDuration() const = 0;
    virtual int TimeInSeconds() const = 0;
    virtual int TotalDurationInSeconds() const = 0;
    /// 0..1
    virtual float Progress() const = 0;
    virtual bool IsCompleted() const = 0;

    /// Once, when the timer is found completed; at once if it is completed already.
    virtual void AddCallback(Delegate<void()> onCompleteCallback) = 0;
    virtual void RemoveCallback(const Delegate<void()>& onCompleteCallback) = 0;

    /// With the time left, ten times a second, also in a pause. Goes on with zero until the timer is removed.
    Event<TimeSpan> OnTick;
    Event<const TimerSkipData&> OnTimeSkip;
};

}  // namespace game
