#pragma once

#include "engine/drawing/Shader.h"

namespace engine {

/// How what is drawn next meets what is there.
struct GpuState {
    static void SetBlending(Blending blending);
    static void SetDepth(bool isTested, bool isWritten);
    static void SetSides(bool drawsBoth, bool isMirrored);
};

}  // namespace engine
