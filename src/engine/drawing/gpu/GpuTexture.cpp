/*
 * Uploads pictures to the graphics card, with their smaller copies if wanted. When the constructor
 * gets pixels, it has them halved again and again on the processor and loads each size as one
 * level; without pixels, and after every Write, the driver makes the levels. Uploads go through
 * EditUnit and need an unpack alignment of 1, which the constructor and Write set themselves.
 */
#include "engine/drawing/gpu/GpuTexture.h"

#include "engine/drawing/gpu/TextureUnits.h"

#include <epoxy/gl.h>

namespace engine {

namespace {
GLenum LayoutOf(TextureFormat format) { return format == TextureFormat::Rgba8 ? GL_RGBA : GL_RED; }

// `settings` must hold the size of this level, not of the whole texture. Empty pixels only reserve
// memory.
void Load(int level, const TextureSettings& settings, std::span<const std::byte> pixels) {
    glTexImage2D(GL_TEXTURE_2D, level, settings.Format == TextureFormat::Rgba8 ? GL_RGBA8 : GL_R8, settings.Width,
                 settings.Height, 0, LayoutOf(settings.Format), GL_UNSIGNED_BYTE,
                 pixels.empty() ? nullptr : pixels.data());
}

/// By ourselves: a machine without graphics card would first have to write programs for it, which takes it longer than
/// the start of the game.
void LoadSmallerCopies(TextureSettings settings, std::span<const std::byte> pixels) {
    std::vector<std::byte> copy;
    // HalvePicture shrinks `settings`, which ends the loop: 8 x 2 gives 4 x 1, 2 x 1 and 1 x 1 as
    // levels 1 to 3.
    for (int level = 1; settings.Width > 1 || settings.Height > 1; ++level) {
        // `pixels` may still point into `copy` here. That works because the new picture is
        // complete before it replaces the old one.
        copy = HalvePicture(pixels, settings);
        pixels = copy;
        Load(level, settings, pixels);
    }
}

}  // namespace

// `pixels` must hold the full size given in `settings`. An odd last row or column is dropped: a
// width of 5 becomes 2, made from the first four columns. A side of 1 stays 1.
std::vector<std::byte> HalvePicture(std::span<const std::byte> pixels, TextureSettings& settings) {
    const size_t channels = settings.Format == TextureFormat::Rgba8 ? 4 : 1;
    const size_t oldWidth = settings.Width;
    const size_t oldHeight = settings.Height;
    const size_t width = std::max<size_t>(oldWidth / 2, 1);
    const size_t height = std::max<size_t>(oldHeight / 2, 1);
    std::vector<std::byte> half(width * height * channels);
    // With a single column the right neighbour is the pixel itself, so nothing is read past the
    // row; `high` does the same for a single row.
    const size_t right = oldWidth > 1 ? channels : 0;
    for (size_t y = 0; y < height; ++y) {
        const std::byte* low = &pixels[y * 2 * oldWidth * channels];
        const std::byte* high = oldHeight > 1 ? low + oldWidth * channels : low;
        std::byte* goal = &half[y * width * channels];
        for (size_t x = 0; x < width; ++x, low += 2 * channels, high += 2 * channels, goal += channels) {
            for (size_t i = 0; i < channels; ++i) {
                const auto at = [](const std::byte* place) { return std::to_integer<unsigned>(*place); };
                // Adding 2 rounds to the nearest: 10, 11, 11 and 11 give 45 / 4 = 11, where plain
                // division would give 10.
                goal[i] = std::byte((at(low + i) + at(low + i + right) + at(high + i) + at(high + i + right) + 2) / 4);
            }
        }
    }
    settings.Width = static_cast<int>(width);
    settings.Height = static_cast<int>(height);
    return half;
}

GpuTexture::GpuTexture(const TextureSettings& settings, std::span<const std::byte> pixels) : _settings(settings) {
    glGenTextures(1, &_handle);
    glActiveTexture(GL_TEXTURE0 + EditUnit);
    glBindTexture(GL_TEXTURE_2D, _handle);
    const bool isSmooth = settings.Filter == TextureFilter::Bilinear;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, isSmooth ? GL_LINEAR : GL_NEAREST);
    // Mipmaps bring smooth shrinking even to a texture with nearest filtering; only its
    // enlargement stays hard.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                    settings.Mipmaps ? GL_LINEAR_MIPMAP_LINEAR : (isSmooth ? GL_LINEAR : GL_NEAREST));
    const GLint wrap = settings.Wrap == TextureWrap::Repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    // The single channel is read as opacity and the colour as white, so shaders can treat it like
    // any RGBA texture.
    if (settings.Format == TextureFormat::Coverage) {
        for (const GLenum channel : {GL_TEXTURE_SWIZZLE_R, GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B}) {
            glTexParameteri(GL_TEXTURE_2D, channel, GL_ONE);
        }
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_A, GL_RED);
    }
    // By default OpenGL expects rows padded to four bytes; a one-channel row of 5 would be read as
    // 8.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    Load(0, settings, pixels);
    if (!settings.Mipmaps) return;
    pixels.empty() ? glGenerateMipmap(GL_TEXTURE_2D) : LoadSmallerCopies(settings, pixels);
}

GpuTexture::~GpuTexture() {
    if (IsValid()) glDeleteTextures(1, &_handle);
}

// `pixels` must fill the rectangle without gaps, in the texture's own format. The smaller levels
// are made anew, as they would still show the old content.
void GpuTexture::Write(int x, int y, int width, int height, std::span<const std::byte> pixels) {
    glActiveTexture(GL_TEXTURE0 + EditUnit);
    glBindTexture(GL_TEXTURE_2D, _handle);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, width, height, LayoutOf(_settings.Format), GL_UNSIGNED_BYTE, pixels.data());
    if (_settings.Mipmaps) glGenerateMipmap(GL_TEXTURE_2D);
}

}  // namespace engine
