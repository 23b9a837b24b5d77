#pragma once

#include "engine/data/Reflect.h"
#include "engine/math/Color.h"
#include "engine/scene/Scene.h"

namespace engine {

class Material;

enum class FogMode : uint8_t { Linear, Exponential, ExponentialSquared };
REFLECT_ENUM(FogMode, Linear, Exponential, ExponentialSquared)

/// Sky and fog of a scene. Sides that the light doesn't reach take the sky's colours; without a sky, the camera's
/// background colour serves for both.
struct RenderSettings {
    bool Fog = false;
    FogMode Mode = FogMode::Linear;
    Color FogColor{0.5f, 0.5f, 0.5f, 1};
    float FogStart = 0;
    float FogEnd = 300;
    float FogDensity = 0.01f;
    float FogOffset = 0;  // it begins so far from the camera: for one that stands farther back than usual
    Ptr<Material> Sky;

    /// The set that is in force, to be read and written at any time. A scene change puts the new scene's there after
    /// the old scene's services were disposed.
    static RenderSettings& Current();

    DECLARE_REFLECTION(RenderSettings)
};

/// What a scene brings along.
class SceneRenderSettings final : public SceneSettings, public RenderSettings {
public:
    void Apply() const override { Current() = *this; }
    REFLECT_DERIVED(SceneRenderSettings, RenderSettings)
};

}  // namespace engine
