#pragma once

#include "engine/time/TimeSpan.h"

namespace engine {

/// Measures time that nobody can change: it ignores the device's clock and goes on while the machine sleeps.
class Stopwatch {
public:
    /// Goes on from where it was stopped.
    void Start();
    void Stop();
    /// Starts again from zero.
    void Restart();
    TimeSpan Elapsed() const;

private:
    int64_t Nanoseconds() const;

    int64_t _before = 0;  // up to the last stop, in nanoseconds
    int64_t _startedAt = 0;
    bool _isRunning = false;
};

}  // namespace engine
