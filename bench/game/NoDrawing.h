#pragma once

#include <epoxy/gl.h>
#include <tuple>

namespace game {

/// While it lives, the driver is told everything but draws nothing: on many machines it does so on the processor.
class NoDrawing {
public:
    NoDrawing() {
        glDrawArrays = [](GLenum, GLint, GLsizei) {};
        glDrawElements = [](GLenum, GLsizei, GLenum, const void*) {};
        glDrawElementsInstanced = [](GLenum, GLsizei, GLenum, const void*, GLsizei) {};
        glClear = [](GLbitfield) {};
        glBlitFramebuffer = [](GLint, GLint, GLint, GLint, GLint, GLint, GLint, GLint, GLbitfield, GLenum) {};
    }
    ~NoDrawing() {
        std::tie(glDrawArrays, glDrawElements, glDrawElementsInstanced, glClear, glBlitFramebuffer) = _former;
    }

private:
    std::tuple<PFNGLDRAWARRAYSPROC, PFNGLDRAWELEMENTSPROC, PFNGLDRAWELEMENTSINSTANCEDPROC, PFNGLCLEARPROC,
               PFNGLBLITFRAMEBUFFERPROC>
        _former{glDrawArrays, glDrawElements, glDrawElementsInstanced, glClear, glBlitFramebuffer};
};

}  // namespace game
