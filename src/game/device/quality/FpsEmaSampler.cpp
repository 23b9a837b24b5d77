/*
 * Averages pictures per second; the floor of 1 keeps a running average apart from an empty one,
 * which the next sample replaces outright.
 */
#include "game/device/quality/FpsEmaSampler.h"

namespace game {

void FpsEmaSampler::Tick(float seconds) {
    _warmupElapsed += seconds;
    const float fps = 1 / seconds;
    _emaFps = _emaFps < 1 ? fps : _emaFps + (fps - _emaFps) * std::clamp(_emaAlpha, 0.f, 1.f);
    _emaFps = std::max(_emaFps, 1.f);
}

}  // namespace game
