#pragma once

#include "engine/device/Device.h"

namespace game {

class IAdaptivePerformanceRemoteProvider;

/// A first guess of how much a machine can draw, out of what it says about itself.
struct GraphicsQualityPredictor {
    /// From 0, the weakest, to 3.
    static int EvaluateQuality(const Device& device, const IAdaptivePerformanceRemoteProvider* remote);
    /// Each reading gives a share between 0 and 1 of its weight.
    static float CalculateDeviceScore(const Device& device, const IAdaptivePerformanceRemoteProvider* remote);

    static float EvaluateSystemMemory(int megabytes);
    static float EvaluateCpu(int cores, int megahertz);
    static float EvaluateGraphicsDeviceType(GraphicsApi api);
    static float EvaluateGraphicsMemory(int megabytes);
    static float EvaluateShaderLevel(int level);
};

}  // namespace game
