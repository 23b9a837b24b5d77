#pragma once

#include "engine/drawing/Shader.h"

namespace engine {

/// How what is drawn next meets what is there.
struct GpuState {
    static void SetBlending(Blending blending);
    static void SetDepth(bool isTested, bool isWritten);
    /// For what shows through: first it marks where it is to be seen itself, then it is drawn where it isn't, once for
    /// each pixel. Off puts everything back.
    enum class Hidden { Off, Mark, Draw };
    static void SetHidden(Hidden step);
    static void SetSides(bool drawsBoth, bool isMirrored);
};

}  // namespace engine
