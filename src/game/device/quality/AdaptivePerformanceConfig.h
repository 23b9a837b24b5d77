#pragma once

namespace game {

/// A rung of the ladder.
struct PresetSettings {
    int QualityLevel = 0;      // of content/project/quality.json
    bool IsAutoChange = true;  // the game may step onto it by itself
    REFLECT(PresetSettings, QualityLevel, IsAutoChange)
};

struct ResolutionScalePreset {
    int QualityLevel = 0;
    float ResolutionScale = 1;
    int MaxLongestSidePixels = 0;  // 0: no limit
    REFLECT(ResolutionScalePreset, QualityLevel, ResolutionScale, MaxLongestSidePixels)
};

/// How large the scene is drawn on machines of one class.
struct ResolutionScaleBundle {
    int DeviceClass = 0;
    std::vector<ResolutionScalePreset> Presets;
    REFLECT(ResolutionScaleBundle, DeviceClass, Presets)
};

/// When the game steps to another quality by itself.
class AdaptivePerformanceConfig final : public Asset {
public:
    int TargetFps = 60;
    float EmaAlpha = 0.05f;  // weight of each picture in the moving average
    float WarmupSeconds = 4;
    // Shares of the target: slower than the first is too slow, the second is fast enough.
    float DownRatio = 0.8f;
    float UpRatio = 0.9f;
    int LowestPresetMaxFps = 25;   // only slower games fall to the lowest rung; 0: none does
    int HighestPresetMinFps = 55;  // only faster ones climb to the highest; 0: all may
    float SustainDownSeconds = 4;
    float SustainUpSeconds = 8;
    float ChangeCooldown = 12;  // after the player came back
    bool AllowAutoUpgrade = true;
    std::vector<PresetSettings> QualityPresets;
    std::vector<ResolutionScaleBundle> ResolutionBundles;
    int MinShortestSidePixels = 480;  // 0: no limit

    DECLARE_REFLECTION(AdaptivePerformanceConfig)
};

}  // namespace game
