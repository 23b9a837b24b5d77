#pragma once

#include "engine/time/Clock.h"

#include <limits>

namespace engine::detail {

/// Moves the clocks; only the frame loop does.
struct ClockControl {
    static void BeginFrame(double unscaledSeconds, double longestGameSeconds = std::numeric_limits<double>::infinity());
    /// False when the steps have caught up with the game clock, and at time scale 0.
    static bool BeginStep();
    static void EndStep();
    /// The scene's own time begins with the next frame.
    static void BeginScene();
    /// RealTime follows the frames too: tests and headless runs.
    static void UseVirtualTime(bool on);
    static void Reset();
};

}  // namespace engine::detail
