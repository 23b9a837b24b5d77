#include "engine/drawing/gpu/GpuTexture.h"

#include "engine/drawing/gpu/TextureUnits.h"

#include <epoxy/gl.h>

namespace engine {

namespace {
GLenum LayoutOf(TextureFormat format) { return format == TextureFormat::Rgba8 ? GL_RGBA : GL_RED; }
}  // namespace

GpuTexture::GpuTexture(const TextureSettings& settings, std::span<const std::byte> pixels) : _settings(settings) {
    glGenTextures(1, &_handle);
    glActiveTexture(GL_TEXTURE0 + EditUnit);
    glBindTexture(GL_TEXTURE_2D, _handle);
    const bool isSmooth = settings.Filter == TextureFilter::Bilinear;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, isSmooth ? GL_LINEAR : GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                    settings.Mipmaps ? GL_LINEAR_MIPMAP_LINEAR : (isSmooth ? GL_LINEAR : GL_NEAREST));
    const GLint wrap = settings.Wrap == TextureWrap::Repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    if (settings.Format == TextureFormat::Coverage) {
        for (const GLenum channel : {GL_TEXTURE_SWIZZLE_R, GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B}) {
            glTexParameteri(GL_TEXTURE_2D, channel, GL_ONE);
        }
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_A, GL_RED);
    }
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexImage2D(GL_TEXTURE_2D, 0, settings.Format == TextureFormat::Rgba8 ? GL_RGBA8 : GL_R8, settings.Width,
                 settings.Height, 0, LayoutOf(settings.Format), GL_UNSIGNED_BYTE,
                 pixels.empty() ? nullptr : pixels.data());
    if (settings.Mipmaps) glGenerateMipmap(GL_TEXTURE_2D);
}

GpuTexture::~GpuTexture() {
    if (IsValid()) glDeleteTextures(1, &_handle);
}

void GpuTexture::Write(int x, int y, int width, int height, std::span<const std::byte> pixels) {
    glActiveTexture(GL_TEXTURE0 + EditUnit);
    glBindTexture(GL_TEXTURE_2D, _handle);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, width, height, LayoutOf(_settings.Format), GL_UNSIGNED_BYTE, pixels.data());
    if (_settings.Mipmaps) glGenerateMipmap(GL_TEXTURE_2D);
}

}  // namespace engine
