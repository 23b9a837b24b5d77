#pragma once

namespace game {

/// What a part of the world asks the sun to be like.
enum class LightPresetType { Default, Room, AlarmRoom };
REFLECT_ENUM(LightPresetType, Default, Room, AlarmRoom);

class LightPreset final : public Asset {
public:
    Vector3 Rotation;  // Euler angles
    ::engine::Color Color;
    float Intensity = 1;
    float ShadowStrength = 1;
    float TransitionDuration = 0.5f;
    /// From then on the colour runs from A to B, instead of standing at the one above.
    bool HasColorAnimation = false;
    ::engine::Color AnimColorA;
    ::engine::Color AnimColorB{1, 0, 0, 1};
    float AnimDuration = 1;
    Curve AnimCurve = Curve::Linear();
    LoopType AnimLoopType = LoopType::Yoyo;
    DECLARE_REFLECTION(LightPreset)
};

struct LightPresetEntry {
    LightPresetType Type = LightPresetType::Default;
    Ptr<const LightPreset> Preset;
    DECLARE_REFLECTION(LightPresetEntry)
};

class LightingConfig final : public Asset {
public:
    const std::vector<LightPresetEntry>& Presets() const { return _presets; }
    DECLARE_REFLECTION(LightingConfig)

private:
    std::vector<LightPresetEntry> _presets;
};

}  // namespace game
