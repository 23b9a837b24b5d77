#pragma once

#include "engine/drawing/Texture.h"
#include "engine/drawing/gpu/GpuResource.h"

namespace engine {

enum class TargetColor : uint8_t { None, Rgba8, R8, Coverage, Hdr };

enum class TargetDepth : uint8_t { None, Hidden, Readable, Compared };  // Compared: a shadow map, read as light or not

struct TargetSettings {
    int Width = 1;
    int Height = 1;
    TargetColor Color = TargetColor::Rgba8;
    TargetDepth Depth = TargetDepth::None;
    int Samples = 0;  // more than one: it can only be copied from
    TextureFilter Filter = TextureFilter::Bilinear;
    TextureWrap Wrap = TextureWrap::Clamp;

    friend bool operator==(const TargetSettings& a, const TargetSettings& b) = default;
};

/// What pictures are drawn into, other than the window.
class GpuTarget final : public GpuResource {
public:
    explicit GpuTarget(const TargetSettings& settings);
    ~GpuTarget();

    static bool CanBeHdr();
    /// For each pixel, at most.
    static int MaxSamples();
    const TargetSettings& Settings() const { return _settings; }
    uint32_t ColorTexture() const { return _color; }
    uint32_t DepthTexture() const { return _settings.Depth > TargetDepth::Hidden ? _depth : 0; }
    uint32_t Handle() const { return _handle; }

    /// Everything drawn from now on goes into it, all over its area.
    void Use() const;
    /// Into the window instead.
    static void UseWindow(Vector2Int size);
    /// Of the same size. Several samples become one.
    void CopyColorTo(const GpuTarget& other) const;
    void CopyDepthTo(const GpuTarget& other) const;
    /// RGBA, the bottom row first.
    std::vector<std::byte> Read() const;

private:
    void CopyTo(const GpuTarget& other, uint32_t part) const;
    uint32_t MakeTexture(uint32_t innerFormat, uint32_t format, uint32_t type) const;
    uint32_t MakeSamples(uint32_t innerFormat) const;

    TargetSettings _settings;
    uint32_t _handle = 0;
    uint32_t _color = 0;
    uint32_t _depth = 0;
};

}  // namespace engine
