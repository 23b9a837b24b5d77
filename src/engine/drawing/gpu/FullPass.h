#pragma once

#include "engine/drawing/gpu/GpuProgram.h"

namespace engine {

class Shader;

/// One of the engine's own steps over a whole picture, with the shader of that name from Shaders/Engine. Goes into the
/// target in use.
///
///     FullPass blur("Blur");
///     blur.SetTexture("_MainTex", picture.ColorTexture());
///     blur.Draw();
class FullPass {
public:
    explicit FullPass(std::string_view shader);

    FullPass& Set(PropertyId id, Vector4 value);
    FullPass& SetTexture(PropertyId id, uint32_t texture);
    void Draw();

    /// With the program in use.
    static void Cover();

private:
    Ptr<Shader> _shader;
    const GpuProgram* _program = nullptr;
};

}  // namespace engine
