/*
 * Steps at once on touch, again after 0.5 seconds, and from there at pauses of 0.2, 0.15, 0.1125
 * and so on, down to 0.04.
 */
#include "game/ui/stations/HoldToRepeat.h"

namespace game {

REGISTER_TYPE(HoldToRepeat);

void HoldToRepeat::OnPointerDown(const PointerEvent&) {
    constexpr double InitialPause = 0.5;
    constexpr double FirstPause = 0.2;
    _next.Cancel();
    _pause = FirstPause;
    _next = After(InitialPause, Bind<&HoldToRepeat::Repeat>(this), ClockKind::Unscaled);
    OnStep();
}

void HoldToRepeat::Repeat() {
    constexpr double ShortestPause = 0.04;
    constexpr double Acceleration = 0.75;
    // Set before the step is told, so that a listener that disables this component cancels the
    // repeat too.
    _next = After(_pause, Bind<&HoldToRepeat::Repeat>(this), ClockKind::Unscaled);
    _pause = std::max(_pause * Acceleration, ShortestPause);
    OnStep();
}

}  // namespace game
