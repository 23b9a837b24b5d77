/*
 * Turns a stream of frame rates into single steps along the preset ladder. A pending cooldown
 * swallows samples first; after it, a rate below the lower threshold or at or above the upper one
 * feeds its own timer, and a rate in between clears both timers. Evaluate returns the index
 * without starting a cooldown; that takes ForceCooldown.
 */
#include "game/device/quality/QualityAdaptationResolver.h"

namespace game {

QualityAdaptationResolver::QualityAdaptationResolver(const AdaptivePerformanceConfig& config,
                                                     const QualityPresetLadder& ladder)
    : _config(config), _ladder(ladder) {
    Reset();
}

void QualityAdaptationResolver::Reset() {
    _sustainDownElapsed = _sustainUpElapsed = 0;
    // A full cooldown counts as already served, so the next sample is judged at once.
    _cooldownElapsed = _config.ChangeCooldown;
}

std::optional<int> QualityAdaptationResolver::Evaluate(float fps, float seconds, int currentIndex, int ceilingLevel) {
    if (_cooldownElapsed < _config.ChangeCooldown) {
        _cooldownElapsed += seconds;
    } else if (fps < DownThresholdFps()) {
        if (MayDescend(fps, seconds, currentIndex - 1)) return currentIndex - 1;
    } else if (fps >= UpThresholdFps()) {
        if (MayAscend(fps, seconds, currentIndex + 1, ceilingLevel)) return currentIndex + 1;
    } else {
        _sustainDownElapsed = _sustainUpElapsed = 0;
    }
    return {};
}

bool QualityAdaptationResolver::MayDescend(float fps, float seconds, int target) {
    _sustainUpElapsed = 0;
    _sustainDownElapsed += seconds;
    if (_sustainDownElapsed < _config.SustainDownSeconds || target < 0) return false;
    // With a LowestPresetMaxFps of 25, a steady 27 fps stays at index 1, however long it lasts.
    if (target == 0 && fps >= static_cast<float>(_config.LowestPresetMaxFps)) return false;
    return _ladder[target].IsAutoChange;
}

bool QualityAdaptationResolver::MayAscend(float fps, float seconds, int target, int ceilingLevel) {
    _sustainDownElapsed = 0;
    if (!_config.AllowAutoUpgrade) return false;
    _sustainUpElapsed += seconds;
    if (_sustainUpElapsed < _config.SustainUpSeconds || target >= _ladder.Count()) return false;
    if (!_ladder[target].IsAutoChange || _ladder[target].QualityLevel > ceilingLevel) return false;
    const int highestMinFps = _config.HighestPresetMinFps;
    // Only the top preset must also beat HighestPresetMinFps, and a value below 1 turns that check
    // off.
    return target + 1 < _ladder.Count() || highestMinFps < 1 || fps > static_cast<float>(highestMinFps);
}

}  // namespace game
