#pragma once

#include "game/device/quality/QualityPresetLadder.h"

namespace game {

/// Decides when the game has been too slow, or fast enough, for long enough to take a step on the ladder.
class QualityAdaptationResolver {
public:
    QualityAdaptationResolver(const AdaptivePerformanceConfig& config, const QualityPresetLadder& ladder);

    /// What the display can show at best.
    void SetTargetFps(int fps) { _targetFps = static_cast<float>(fps); }
    /// The index to step to.
    std::optional<int> Evaluate(float fps, float seconds, int currentIndex, int ceilingLevel);
    /// No cooldown is pending then.
    void Reset();
    /// Nothing is decided for a while.
    void ForceCooldown() { _cooldownElapsed = 0; }

    float DownThresholdFps() const { return _config.DownRatio * _targetFps; }
    float UpThresholdFps() const { return _config.UpRatio * _targetFps; }

private:
    bool MayDescend(float fps, float seconds, int target);
    bool MayAscend(float fps, float seconds, int target, int ceilingLevel);

    const AdaptivePerformanceConfig& _config;
    const QualityPresetLadder& _ladder;
    float _targetFps = 60;
    float _sustainDownElapsed = 0;
    float _sustainUpElapsed = 0;
    float _cooldownElapsed = 0;
};

}  // namespace game
