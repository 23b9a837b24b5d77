#pragma once

#include "engine/drawing/Texture.h"
#include "engine/drawing/gpu/GpuResource.h"

namespace engine {

class GpuTexture final : public GpuResource {
public:
    GpuTexture(const TextureSettings& settings, std::span<const std::byte> pixels);
    ~GpuTexture();

    void Write(int x, int y, int width, int height, std::span<const std::byte> pixels);
    uint32_t Handle() const { return _handle; }

private:
    TextureSettings _settings;
    uint32_t _handle = 0;
};

/// Each pixel becomes the mean of four; `settings` gets the new size.
std::vector<std::byte> HalvePicture(std::span<const std::byte> pixels, TextureSettings& settings);

}  // namespace engine
