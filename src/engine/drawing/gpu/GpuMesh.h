#pragma once

#include "engine/drawing/gpu/GpuResource.h"

namespace engine {

struct MeshData;

class GpuMesh final : public GpuResource {
public:
    explicit GpuMesh(const MeshData& data);
    ~GpuMesh();

    /// The vertex array, with the corners' own values set up in it.
    uint32_t Layout() const { return _layout; }

private:
    uint32_t _layout = 0;
    uint32_t _vertices = 0;
    uint32_t _indices = 0;
};

}  // namespace engine
