/*
 * Keeps a picture's pixels in main memory and makes its GPU copy when OnGpu is asked for it. Make
 * takes finished pixels; MakeLater takes a function that a worker may run ahead, and Pixels
 * collects the result or runs it on the spot. Code that touches _pixels directly must call Pixels
 * first, as Update does. OnGpu may upload a smaller copy, and _reduction records how often that
 * one was halved.
 */
#include "engine/drawing/Texture.h"

#include "engine/drawing/Quality.h"
#include "engine/drawing/gpu/GpuTexture.h"
#include "engine/log/Log.h"
#include "engine/math/Numbers.h"
#include "engine/tasks/Worker.h"

#include <mutex>

namespace engine {

namespace {

Ptr<Texture> MakeChecker() {
    constexpr int Size = 16;
    std::vector<std::byte> pixels;
    for (int i = 0; i < Size * Size; ++i) {
        // Squares of 4 by 4 pixels. Each row adds 4 to i / 4, which leaves its parity to the
        // column, and i / 64 counts the rows of squares: i = 4 and i = 64 are dark, i = 68 is
        // light.
        const bool isDark = (i / 4 + i / (Size * 4)) % 2 != 0;
        for (const int part : {isDark ? 40 : 230, isDark ? 20 : 40, isDark ? 50 : 200, 255})
            pixels.push_back(std::byte(part));
    }
    auto texture =
        Texture::Make({.Width = Size, .Height = Size, .Filter = TextureFilter::Nearest, .Wrap = TextureWrap::Repeat},
                      std::move(pixels));
    texture->SetName("Missing");
    return texture;
}

}  // namespace

/// For the thread and the game: whoever comes first makes them, the other one waits.
struct Texture::Later {
    std::function<std::vector<std::byte>()> Make;
    std::once_flag Once;
    std::vector<std::byte> Pixels;

    void MakeOnce() {
        // Taking the function out of Make also frees what it holds as soon as it has run.
        std::call_once(Once, [this] { Pixels = std::exchange(Make, nullptr)(); });
    }
};

Texture::Texture() = default;
Texture::~Texture() = default;

Ptr<Texture> Texture::Make(const TextureSettings& settings, std::vector<std::byte> pixels) {
    auto texture = New<Texture>();
    texture->_settings = settings;
    texture->_settings.Width = std::max(settings.Width, 1);
    texture->_settings.Height = std::max(settings.Height, 1);
    const size_t size = static_cast<size_t>(texture->Width()) * texture->Height() * BytesPerPixel(settings.Format);
    if (!pixels.empty() && pixels.size() != size) {
        Log::Error("A texture of " + std::to_string(size) + " bytes was given " + std::to_string(pixels.size()));
        pixels.clear();
    }
    // New bytes are 0, so no pixels, or a wrong number of them, give a blank picture of the right
    // size.
    pixels.resize(size);
    texture->_pixels = std::move(pixels);
    return texture;
}

Ptr<Texture> Texture::MakeLater(const TextureSettings& settings, std::function<std::vector<std::byte>()> pixels) {
    auto texture = New<Texture>();
    texture->_settings = settings;
    texture->_later = std::make_shared<Later>(std::move(pixels));
    // The task holds the Later and not the texture, which may therefore be gone before the worker
    // is done.
    if (GpuResource::CanExist()) Worker::RunAhead([later = texture->_later] { later->MakeOnce(); });
    return texture;
}

std::vector<std::byte>& Texture::Pixels() const {
    // Emptying _later makes this happen once. MakeOnce waits if the worker is at it, so the pixels
    // are complete when they are moved out. A failed picture becomes zeros in the full size.
    if (const std::shared_ptr<Later> later = std::exchange(_later, nullptr)) {
        later->MakeOnce();
        _pixels = std::move(later->Pixels);
        if (_pixels.empty()) Log::Error("A picture can't be read", Ref<Object>(const_cast<Texture*>(this)));
        _pixels.resize(static_cast<size_t>(Width()) * Height() * BytesPerPixel(_settings.Format));
    }
    return _pixels;
}

const Ptr<Texture>& Texture::White() {
    static const Ptr<Texture> white = Make({}, std::vector(4, std::byte{255}));
    return white;
}

const Ptr<Texture>& Texture::Missing() {
    static const Ptr<Texture> missing = MakeChecker();
    return missing;
}

void Texture::Update(int x, int y, int width, int height, std::span<const std::byte> pixels) {
    const size_t rowLength = static_cast<size_t>(std::max(width, 0)) * BytesPerPixel(_settings.Format);
    // Width() - width can't overflow here, as x + width could. Pixels() also makes a picture that
    // is still to come, which the copying into _pixels below relies on.
    if (x < 0 || y < 0 || width < 1 || height < 1 || x > Width() - width || y > Height() - height ||
        pixels.size() != rowLength * height || Pixels().empty()) {
        Log::Error("A part that doesn't fit into the texture was refused", Ref<Object>(this));
        return;
    }
    for (int row = 0; row < height; ++row) {
        const size_t start = (static_cast<size_t>(y + row) * Width() + x) * BytesPerPixel(_settings.Format);
        std::ranges::copy(pixels.subspan(row * rowLength, rowLength),
                          _pixels.begin() + static_cast<std::ptrdiff_t>(start));
    }
    // These coordinates don't fit a reduced copy, so it is dropped and OnGpu makes it anew from
    // the changed pixels.
    if (_reduction > 0) _gpu.reset();
    if (_gpu && _gpu->IsValid()) _gpu->Write(x, y, width, height, pixels);
}

Color Texture::PixelAt(int x, int y) const {
    const std::vector<std::byte> pixels = ReadPixels();
    const size_t start = (static_cast<size_t>(y) * Width() + x) * BytesPerPixel(_settings.Format);
    // A negative x or y makes start meaningless, but is turned away before start is used.
    if (x < 0 || y < 0 || x >= Width() || y >= Height() || start >= pixels.size()) return Color::Black;
    const auto part = [&](size_t channel) { return static_cast<float>(pixels[start + channel]) / 255; };
    switch (_settings.Format) {
        case TextureFormat::Rgba8:
            return {part(0), part(1), part(2), part(3)};
        case TextureFormat::R8:
            return {part(0), 0, 0, 1};
        case TextureFormat::Coverage:
            return {1, 1, 1, part(0)};
    }
    return Color::Black;
}

uint32_t Texture::OnGpu() const {
    // Of large pictures with smaller copies the largest can be left out.
    const bool canShrink =
        _settings.Mipmaps && _settings.Format == TextureFormat::Rgba8 && std::min(Width(), Height()) >= 256;
    const int reduction = canShrink ? std::min(Quality::InUse().TextureReduction, 3) : 0;
    // A copy made with another reduction has the wrong size and is dropped.
    if (std::exchange(_reduction, reduction) != reduction) _gpu.reset();
    const GpuTexture* gpu = MakeOnce(_gpu, [&] {
        if (reduction == 0) return std::make_unique<GpuTexture>(_settings, Pixels());
        // The halving works on copies, so that the texture itself keeps its full size and pixels
        // for later updates.
        TextureSettings settings = _settings;
        std::vector<std::byte> pixels = Pixels();
        for (int i = 0; i < reduction; ++i) pixels = HalvePicture(pixels, settings);
        return std::make_unique<GpuTexture>(settings, pixels);
    });
    return gpu ? gpu->Handle() : 0;
}

}  // namespace engine
