/*
 * Backs a texture with a GPU target that is made when something first asks for it, not in Make.
 * Drawing, reading, clearing and filling all get it through Target(), which gives null for good
 * once Release was called; each caller then does nothing or returns an empty result.
 */
#include "engine/drawing/RenderTexture.h"

#include "engine/drawing/gpu/GpuTarget.h"
#include "engine/math/Numbers.h"

#include <epoxy/gl.h>

namespace engine {

namespace {
TargetColor ColorOf(TextureFormat format) {
    switch (format) {
        case TextureFormat::R8:
            return TargetColor::R8;
        case TextureFormat::Coverage:
            return TargetColor::Coverage;
        // Every other format is drawn as four channels.
        default:
            return TargetColor::Rgba8;
    }
}
}  // namespace

RenderTexture::RenderTexture() = default;
// Defined here, where GpuTarget is a complete type: the unique_ptr needs that to delete it, and
// the header only declares the class.
RenderTexture::~RenderTexture() = default;

Ptr<RenderTexture> RenderTexture::Make(const RenderTextureSettings& settings) {
    auto texture = New<RenderTexture>();
    // Sizes of zero or less become 1, so the target has at least one pixel.
    texture->_settings = {.Width = std::max(settings.Width, 1),
                          .Height = std::max(settings.Height, 1),
                          .Format = settings.Format,
                          .Filter = settings.Filter,
                          .Wrap = settings.Wrap};
    texture->_depthBits = settings.DepthBits;
    texture->_isSrgb = settings.Srgb;
    texture->SetName(settings.Name);
    return texture;
}

GpuTarget* RenderTexture::Target() const {
    // Tested before MakeOnce, which would otherwise make a new target after Release emptied the
    // pointer.
    if (_isReleased) return nullptr;
    return MakeOnce(_target, [&] {
        auto target = std::make_unique<GpuTarget>(TargetSettings{.Width = Width(),
                                                                 .Height = Height(),
                                                                 .Color = ColorOf(_settings.Format),
                                                                 .Filter = _settings.Filter,
                                                                 .Wrap = _settings.Wrap});
        return target;
    });
}

void RenderTexture::Release() {
    _target.reset();
    _isReleased = true;
}

uint32_t RenderTexture::OnGpu() const {
    const GpuTarget* target = Target();
    return target ? target->ColorTexture() : 0;
}

std::vector<std::byte> RenderTexture::ReadPixels() const {
    const GpuTarget* target = Target();
    if (!target) return {};
    std::vector<std::byte> pixels = target->Read();
    // The target is read as four bytes for each pixel, whatever the format.
    const size_t length = static_cast<size_t>(BytesPerPixel(_settings.Format));
    if (length == 4) return pixels;
    // Keeps the first channel of each pixel, in place: reading at i * 4 never falls behind writing
    // at i. Eight bytes, two pixels, shrink to bytes 0 and 4.
    for (size_t i = 0; i < pixels.size() / 4; ++i) pixels[i] = pixels[i * 4];
    pixels.resize(pixels.size() / 4);
    return pixels;
}

void RenderTexture::Clear(Color color) {
    const GpuTarget* target = Target();
    if (!target) return;
    int before = 0;
    // The caller may be in the middle of drawing into another framebuffer, so its binding is
    // remembered and put back at the end.
    glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &before);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, target->Handle());
    glClearColor(color.R, color.G, color.B, color.A);
    glClear(GL_COLOR_BUFFER_BIT);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, static_cast<GLuint>(before));
}

void RenderTexture::Fill(std::span<const std::byte> pixels) {
    const GpuTarget* target = Target();
    // The data must be exactly four bytes for each pixel, also for one-channel formats; any other
    // length is ignored, as OpenGL would read past a shorter buffer. The cast comes first so that
    // the product is computed as size_t.
    if (!target || pixels.size() != static_cast<size_t>(Width()) * Height() * 4) return;
    glActiveTexture(GL_TEXTURE0);
    // Texture unit 0 stays active with this texture bound to it afterwards.
    glBindTexture(GL_TEXTURE_2D, target->ColorTexture());
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, Width(), Height(), GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
}

}  // namespace engine
