#pragma once

#include "engine/drawing/PropertyBlock.h"

namespace engine {

/// Values for all shaders that take them and whose material says nothing.
struct ShaderGlobals {
    static void SetFloat(PropertyId id, float value) { Values().SetFloat(id, value); }
    static void SetVector(PropertyId id, Vector4 value) { Values().SetVector(id, value); }
    static void SetTexture(PropertyId id, Ptr<Texture> value) { Values().SetTexture(id, std::move(value)); }
    static PropertyBlock& Values();
};

}  // namespace engine
