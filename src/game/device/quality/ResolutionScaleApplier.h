#pragma once

#include "engine/screen/Screen.h"
#include "game/device/quality/AdaptivePerformanceConfig.h"

namespace game {

/// Draws the scene smaller where the machine needs it. The interface stays as sharp as the window.
class ResolutionScaleApplier {
public:
    ResolutionScaleApplier(const AdaptivePerformanceConfig& config, int deviceClass, Screen& screen);

    void ApplyForQualityLevel(int level);
    /// Of the window's size, within the limits of the configuration.
    static float ResolveEffectiveScale(const ResolutionScalePreset& preset, Vector2Int native, int minShortestSide);

private:
    const ResolutionScaleBundle* _activeBundle = nullptr;  // none: the size is left alone
    int _minShortestSidePixels;
    Screen& _screen;
};

}  // namespace game
