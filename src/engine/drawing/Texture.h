#pragma once

#include "engine/assets/Asset.h"
#include "engine/data/Enum.h"
#include "engine/math/Color.h"
#include "engine/math/Vector2.h"

namespace engine {

class GpuTexture;

enum class TextureFormat : uint8_t {
    Rgba8,
    R8,       // read as (value, 0, 0, 1)
    Coverage  // one channel too, read as white with that opacity: glyphs, masks
};
REFLECT_ENUM(TextureFormat, Rgba8, R8, Coverage)
enum class TextureWrap : uint8_t { Clamp, Repeat };
REFLECT_ENUM(TextureWrap, Clamp, Repeat)
enum class TextureFilter : uint8_t { Bilinear, Nearest };
REFLECT_ENUM(TextureFilter, Bilinear, Nearest)

struct TextureSettings {
    int Width = 1;
    int Height = 1;
    TextureFormat Format = TextureFormat::Rgba8;
    TextureFilter Filter = TextureFilter::Bilinear;
    TextureWrap Wrap = TextureWrap::Clamp;
    /// Smaller copies for pictures that are drawn smaller than they are.
    bool Mipmaps = false;
};

/// A picture for materials, sprites and the interface. Rows run from the bottom up, as texture coordinates do. Colours
/// are those of the screen, with an opacity that isn't multiplied in.
class Texture : public Asset {
public:
    Texture();
    ~Texture() override;
    /// Without pixels it starts as transparent black. Pixels of a wrong length are refused with an error line.
    static Ptr<Texture> Make(const TextureSettings& settings, std::vector<std::byte> pixels = {});
    /// Its pixels are made when they are first needed; with a window a thread beside the game makes them before that.
    /// The function touches no game object. Nothing in its answer means that it failed.
    static Ptr<Texture> MakeLater(const TextureSettings& settings, std::function<std::vector<std::byte>()> pixels);
    static const Ptr<Texture>& White();
    /// What stands for a picture that is missing: a checkered square that nobody overlooks.
    static const Ptr<Texture>& Missing();

    int Width() const { return _settings.Width; }
    int Height() const { return _settings.Height; }
    const TextureSettings& Settings() const { return _settings; }

    /// Replaces a part, row by row from its bottom: glyph atlases, video pictures. Parts that reach outside are
    /// refused.
    void Update(int x, int y, int width, int height, std::span<const std::byte> pixels);
    /// Black outside. Render textures answer slowly.
    Color PixelAt(int x, int y) const;
    /// In its own format, the bottom row first.
    virtual std::vector<std::byte> ReadPixels() const { return Pixels(); }

    /// Its name on the graphics card; 0 when it can't be drawn: without a window, or after its release.
    virtual uint32_t OnGpu() const;

protected:
    static int BytesPerPixel(TextureFormat format) { return format == TextureFormat::Rgba8 ? 4 : 1; }

    TextureSettings _settings;

private:
    struct Later;
    std::vector<std::byte>& Pixels() const;

    mutable std::vector<std::byte> _pixels;
    mutable std::shared_ptr<Later> _later;
    mutable std::unique_ptr<GpuTexture> _gpu;
    mutable int _reduction = 0;  // how often the one on the card is halved
};

}  // namespace engine
