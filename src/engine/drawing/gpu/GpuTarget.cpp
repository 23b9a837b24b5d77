/*
 * Builds framebuffers from TargetSettings and binds, copies and reads them. The constructor picks
 * a texture or a renderbuffer for each attachment, and the destructor must repeat the same choice
 * to delete it with the matching call. MakeTexture and MakeSamples only allocate and leave their
 * result bound; attaching is up to the constructor. Creating, using, copying and reading all
 * change the framebuffer binding, so whoever draws next has to choose a target first.
 */
#include "engine/drawing/gpu/GpuTarget.h"

#include "engine/drawing/gpu/TextureUnits.h"
#include "engine/log/Log.h"

#include <epoxy/gl.h>

namespace engine {

namespace {

struct ColorLayout {
    GLenum Inner;
    GLenum Format;
    GLenum Type;
};

ColorLayout LayoutOf(TargetColor color) {
    switch (color) {
        case TargetColor::R8:
        case TargetColor::Coverage:
            return {GL_R8, GL_RED, GL_UNSIGNED_BYTE};
        case TargetColor::Hdr:
            return {GL_RGBA16F, GL_RGBA, GL_HALF_FLOAT};
        default:
            return {GL_RGBA8, GL_RGBA, GL_UNSIGNED_BYTE};
    }
}

}  // namespace

GpuTarget::GpuTarget(const TargetSettings& settings) : _settings(settings) {
    const bool hasSamples = settings.Samples > 1;
    glGenFramebuffers(1, &_handle);
    glBindFramebuffer(GL_FRAMEBUFFER, _handle);

    if (settings.Color != TargetColor::None) {
        const ColorLayout layout = LayoutOf(settings.Color);
        if (hasSamples) {
            _color = MakeSamples(layout.Inner);
            glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, _color);
        } else {
            _color = MakeTexture(layout.Inner, layout.Format, layout.Type);
            glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _color, 0);
        }
    } else {
        // With no colour attached, drawing and reading of colour must be turned off, or some
        // OpenGL versions call the framebuffer incomplete.
        const GLenum none = GL_NONE;
        glDrawBuffers(1, &none);
        glReadBuffer(GL_NONE);
    }
    if (settings.Depth == TargetDepth::Hidden) {
        // MakeSamples gives this the same sample count as the colour, which a framebuffer demands
        // of its attachments.
        _depth = MakeSamples(GL_DEPTH24_STENCIL8);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, _depth);
    } else if (settings.Depth == TargetDepth::Readable) {
        _depth = MakeTexture(GL_DEPTH24_STENCIL8, GL_DEPTH_STENCIL, GL_UNSIGNED_INT_24_8);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_TEXTURE_2D, _depth, 0);
    } else if (settings.Depth == TargetDepth::Compared) {
        _depth = MakeTexture(GL_DEPTH_COMPONENT24, GL_DEPTH_COMPONENT, GL_UNSIGNED_INT);
        // Replaces the nearest filter that MakeTexture gives to depth. With comparison on, linear
        // filtering blends the results of neighbouring comparisons, which softens shadow edges.
        // This relies on the texture still being bound.
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_FUNC, GL_LEQUAL);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, _depth, 0);
    }
    // A refusal is logged and not thrown, so the object exists either way.
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE) {
        Log::Error("The graphics card refuses a picture of " + std::to_string(settings.Width) + " x " +
                   std::to_string(settings.Height));
    }
}

GpuTarget::~GpuTarget() {
    // Once the window is gone, so are its names; the same numbers may belong to other things in
    // the next one.
    if (!IsValid()) return;
    glDeleteFramebuffers(1, &_handle);
    const bool hasSamples = _settings.Samples > 1;
    if (_color) hasSamples ? glDeleteRenderbuffers(1, &_color) : glDeleteTextures(1, &_color);
    if (_depth)
        _settings.Depth == TargetDepth::Hidden ? glDeleteRenderbuffers(1, &_depth) : glDeleteTextures(1, &_depth);
}

bool GpuTarget::CanBeHdr() {
    // OpenGL ES can draw into half floats from 3.2 on, or earlier with the extension.
    return epoxy_is_desktop_gl() || epoxy_gl_version() >= 32 ||
           epoxy_has_gl_extension("GL_EXT_color_buffer_half_float");
}

int GpuTarget::MaxSamples() {
    int count = 0;
    glGetIntegerv(GL_MAX_SAMPLES, &count);
    return count;
}

uint32_t GpuTarget::MakeTexture(uint32_t innerFormat, uint32_t format, uint32_t type) const {
    uint32_t texture = 0;
    glGenTextures(1, &texture);
    glActiveTexture(GL_TEXTURE0 + EditUnit);
    glBindTexture(GL_TEXTURE_2D, texture);
    const bool isDepth = format == GL_DEPTH_COMPONENT || format == GL_DEPTH_STENCIL;
    // Depth starts with nearest whatever the settings ask for; only the Compared case changes it
    // afterwards.
    const GLint filter = _settings.Filter == TextureFilter::Bilinear && !isDepth ? GL_LINEAR : GL_NEAREST;
    const GLint wrap = _settings.Wrap == TextureWrap::Repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    // Null reserves the memory but leaves its content undefined, so clear the target or draw all
    // over it before reading.
    glTexImage2D(GL_TEXTURE_2D, 0, static_cast<GLint>(innerFormat), _settings.Width, _settings.Height, 0, format, type,
                 nullptr);
    return texture;
}

uint32_t GpuTarget::MakeSamples(uint32_t innerFormat) const {
    uint32_t buffer = 0;
    glGenRenderbuffers(1, &buffer);
    glBindRenderbuffer(GL_RENDERBUFFER, buffer);
    // 0 and 1 both become 0, which means an ordinary buffer without multisampling; 4 stays 4.
    const int samples = _settings.Samples > 1 ? _settings.Samples : 0;
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, innerFormat, _settings.Width, _settings.Height);
    return buffer;
}

void GpuTarget::Use() const {
    glBindFramebuffer(GL_FRAMEBUFFER, _handle);
    // The viewport doesn't belong to the framebuffer, so it has to follow each change of target.
    glViewport(0, 0, _settings.Width, _settings.Height);
}

void GpuTarget::UseWindow(Vector2Int size) {
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glViewport(0, 0, size.X, size.Y);
}

void GpuTarget::CopyColorTo(const GpuTarget& other) const { CopyTo(other, GL_COLOR_BUFFER_BIT); }
void GpuTarget::CopyDepthTo(const GpuTarget& other) const { CopyTo(other, GL_DEPTH_BUFFER_BIT); }

// Leaves this target bound for reading and the other for drawing, without touching the viewport;
// call Use before drawing on. Depth may only be copied with GL_NEAREST.
void GpuTarget::CopyTo(const GpuTarget& other, uint32_t part) const {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, _handle);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, other._handle);
    glBlitFramebuffer(0, 0, _settings.Width, _settings.Height, 0, 0, other._settings.Width, other._settings.Height,
                      part, GL_NEAREST);
}

std::vector<std::byte> GpuTarget::Read() const {
    // Four bytes for each pixel whatever the target's own format: 640 x 480 gives 1,228,800. The
    // cast comes first so that the product is not computed as int.
    std::vector<std::byte> pixels(static_cast<size_t>(_settings.Width) * _settings.Height * 4);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, _handle);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, _settings.Width, _settings.Height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    return pixels;
}

}  // namespace engine
