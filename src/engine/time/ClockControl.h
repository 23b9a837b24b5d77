#pragma once

#include "engine/time/Clock.h"

namespace engine {
class DateTime;
}

namespace engine::detail {

/// Moves the clocks; only the frame loop does.
struct ClockControl {
    static void BeginFrame(double unscaledSeconds, double longestGameSeconds = std::numeric_limits<double>::infinity());
    /// False when the steps have caught up with the game clock, and at time scale 0.
    static bool BeginStep();
    static void EndStep();
    /// How far the game clock is on its way from the last step to the next one: 0 to 1.
    static float FractionOfStep();
    /// The scene's own time begins with the next frame.
    static void BeginScene();
    /// RealTime, stopwatches and dates follow the frames too: tests and headless runs.
    static void UseVirtualTime(bool on);
    static bool IsVirtualTime();
    /// Sets the device's clock under virtual time; without it, dates go on from the real one.
    static void SetDate(DateTime now);
    static void Reset();
};

}  // namespace engine::detail
