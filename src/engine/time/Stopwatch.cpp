#include "engine/time/Stopwatch.h"

#include "engine/math/Numbers.h"
#include "engine/time/ClockControl.h"

#include <ctime>

namespace engine {

namespace {

/// Since some moment in the past.
int64_t SteadyNanoseconds() {
    if (detail::ClockControl::IsVirtualTime()) return RoundToInt64(Clock::Now(ClockKind::Unscaled) * 1e9);
    timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);  // the monotonic clock stands still while the machine sleeps
    return now.tv_sec * 1'000'000'000 + now.tv_nsec;
}

}  // namespace

void Stopwatch::Start() {
    if (_isRunning) return;
    _startedAt = SteadyNanoseconds();
    _isRunning = true;
}

void Stopwatch::Stop() {
    _before = Nanoseconds();
    _isRunning = false;
}

void Stopwatch::Restart() {
    *this = {};
    Start();
}

TimeSpan Stopwatch::Elapsed() const { return TimeSpan(Nanoseconds() / 100); }

int64_t Stopwatch::Nanoseconds() const { return _isRunning ? _before + SteadyNanoseconds() - _startedAt : _before; }

}  // namespace engine
