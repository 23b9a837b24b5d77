#pragma once

#include "engine/drawing/PropertyBlock.h"
#include "engine/drawing/gpu/GpuResource.h"

namespace engine {

struct ShaderProperty;

/// A compiled shader, ready to draw with. Values stay set until they are set again.
class GpuProgram final : public GpuResource {
public:
    /// Throws std::runtime_error with the compiler's words.
    GpuProgram(const std::string& vertexText, const std::string& fragmentText,
               std::span<const ShaderProperty> properties);
    ~GpuProgram();

    void Use() const;
    /// Those without an effect on the picture are skipped.
    void Set(PropertyId id, const ShaderValue& value) const;
    void Set(PropertyId id, Vector4 value) const;
    void SetTexture(PropertyId id, uint32_t texture) const;

private:
    struct Place {
        PropertyId Id;
        PropertyKind Kind;
        int Location;
        int Unit;  // of textures
        int Count;
    };
    const Place* Find(PropertyId id) const;

    uint32_t _handle = 0;
    std::vector<Place> _places;
};

}  // namespace engine
