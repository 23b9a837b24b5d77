/*
 * Turns the engine's drawing choices into OpenGL's global blend, depth, stencil and culling state.
 * That state stays until it is changed, so the order of calls matters: SetHidden goes through
 * SetDepth and then overrides its comparison, and a SetDepth after it would undo that.
 */
#include "engine/drawing/gpu/GpuState.h"

#include <epoxy/gl.h>

namespace engine {

namespace {
void Switch(uint32_t feature, bool on) { on ? glEnable(feature) : glDisable(feature); }
}  // namespace

void GpuState::SetBlending(Blending blending) {
    Switch(GL_BLEND, blending != Blending::Opaque);
    // The opacity adds up as if the colours were multiplied with it, which pictures with a clear background need.
    if (blending == Blending::Transparent) {
        glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    } else if (blending == Blending::Additive) {
        glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE, GL_ZERO, GL_ONE);
    } else if (blending == Blending::Multiply) {
        glBlendFuncSeparate(GL_DST_COLOR, GL_ZERO, GL_ZERO, GL_ONE);
    }
}

void GpuState::SetDepth(bool isTested, bool isWritten) {
    // OpenGL writes no depth while the depth test is off, so writing alone keeps the test on and
    // lets everything pass.
    Switch(GL_DEPTH_TEST, isTested || isWritten);
    glDepthFunc(isTested ? GL_LEQUAL : GL_ALWAYS);
    glDepthMask(isWritten);
}

void GpuState::SetHidden(Hidden step) {
    const bool isMarking = step == Hidden::Mark;
    Switch(GL_STENCIL_TEST, step != Hidden::Off);
    glColorMask(!isMarking, !isMarking, !isMarking, !isMarking);
    SetDepth(true, false);
    if (isMarking) glClear(GL_STENCIL_BUFFER_BIT);
    if (step == Hidden::Draw) glDepthFunc(GL_GREATER);
    // Mark writes 1 wherever the depth test passes. Draw accepts only 0 and raises it to 1, so a
    // second triangle on that pixel fails.
    glStencilFunc(isMarking ? GL_ALWAYS : GL_EQUAL, isMarking ? 1 : 0, 0xff);
    glStencilOp(GL_KEEP, GL_KEEP, isMarking ? GL_REPLACE : GL_INCR);
}

void GpuState::SetSides(bool drawsBoth, bool isMirrored) {
    Switch(GL_CULL_FACE, !drawsBoth);
    glFrontFace(isMirrored ? GL_CCW : GL_CW);
}

}  // namespace engine
