#pragma once

#include "engine/drawing/Texture.h"

namespace engine {

class GpuTarget;
class Material;

struct RenderTextureSettings {
    int Width = 1;
    int Height = 1;
    TextureFormat Format = TextureFormat::Rgba8;
    // Kept for those who ask: cameras bring a depth of their own, and pictures hold the colours of the screen.
    int DepthBits = 24;
    bool Srgb = false;
    TextureFilter Filter = TextureFilter::Bilinear;
    TextureWrap Wrap = TextureWrap::Clamp;
    std::string Name;
};

/// A texture that cameras and passes draw into.
class RenderTexture final : public Texture {
public:
    RenderTexture();
    ~RenderTexture() override;
    static Ptr<RenderTexture> Make(const RenderTextureSettings& settings);

    void Clear(Color color);
    /// A whole picture at once, such as one of a video: RGBA, the bottom row first.
    void Fill(std::span<const std::byte> pixels);
    /// Gives the memory back. From then on it shows nothing, and nothing is drawn into it.
    void Release();
    bool IsReleased() const { return _isReleased; }
    int DepthBits() const { return _depthBits; }
    bool IsSrgb() const { return _isSrgb; }

    std::vector<std::byte> ReadPixels() const override;
    uint32_t OnGpu() const override;
    /// Null when it can't be drawn into.
    GpuTarget* Target() const;

private:
    mutable std::unique_ptr<GpuTarget> _target;
    int _depthBits = 0;
    bool _isSrgb = false;
    bool _isReleased = false;
};

/// One pass of the material's shader over the whole of `target`; it finds the source as `_MainTex`.
void DrawThrough(const Texture& source, RenderTexture& target, Material& material);

}  // namespace engine
