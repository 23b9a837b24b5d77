#pragma once

#include "engine/events/Delegate.h"
#include "engine/time/Clock.h"

namespace engine {

namespace detail {
class Timer;
}

/// Dropping the handle stops nothing.
class TimerHandle {
public:
    TimerHandle() = default;
    explicit TimerHandle(Ref<detail::Timer> timer) : _timer(std::move(timer)) {}
    /// Never calls; harmless after the end and inside the timer's own callback.
    void Cancel();
    bool IsPending() const;

private:
    Ref<detail::Timer> _timer;
};

/// Calls come at the loop's Update point, never inside these functions: 0 seconds means the next frame. A timer ends
/// silently with the owner of its delegate, and with `life` when given; it goes on while they are inactive.
TimerHandle After(double seconds, Delegate<void()> call, ClockKind clock = ClockKind::Game, Ref<Object> life = {});
/// The first call comes after one interval. Counts from the call that was made: a long frame isn't made up for.
TimerHandle Every(double seconds, Delegate<void()> call, ClockKind clock = ClockKind::Game);
/// Counts frames, also in a pause.
TimerHandle AfterFrames(int frames, Delegate<void()> call);
/// The first of the `count` calls comes at once, inside this function.
TimerHandle EveryFrames(int frames, int count, Delegate<void()> call);

}  // namespace engine
