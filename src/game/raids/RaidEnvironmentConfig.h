#pragma once

#include "engine/drawing/RenderSettings.h"

namespace game {

class LightPreset;

/// What makes the grounds of a raid another place: light, fog and what lies behind it.
class RaidEnvironmentConfig final : public Asset {
public:
    Ptr<::game::LightPreset> LightPreset;  // none: the scene's own
    bool FogEnabled = true;
    ::engine::FogMode FogMode = ::engine::FogMode::Linear;
    Color FogColor{0.5f, 0.5f, 0.5f, 1};
    float FogStartDistance = 0;
    float FogEndDistance = 300;
    float FogDensity = 0.01f;
    float CameraFarClipPlane = 1000;
    Color BackgroundColor{0, 0, 0, 1};
    Ptr<Material> Sky;  // the light in the shadows; none: the scene's own
    DECLARE_REFLECTION(RaidEnvironmentConfig)
};

}  // namespace game
