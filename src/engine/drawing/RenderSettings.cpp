/*
 * Keeps the sky and fog in force in one static set, made on first use; FogOffset isn't among the
 * reflected fields.
 */
#include "engine/drawing/RenderSettings.h"

#include "engine/data/TypeRegistry.h"
#include "engine/drawing/Material.h"

namespace engine {

DEFINE_REFLECTION(RenderSettings, NoBase, Fog, Mode, FogColor, FogStart, FogEnd, FogDensity, Sky)
REGISTER_TYPE(SceneRenderSettings);

RenderSettings& RenderSettings::Current() {
    static RenderSettings current;
    return current;
}

}  // namespace engine
