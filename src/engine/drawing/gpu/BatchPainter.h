#pragma once

#include "engine/drawing/BatchList.h"
#include "engine/drawing/gpu/GpuResource.h"
#include "engine/drawing/gpu/ShaderPrograms.h"

namespace engine {

struct FrameStats;

/// Draws the batches of a list. What they share is set once.
class BatchPainter final : public GpuResource {
public:
    BatchPainter();
    ~BatchPainter();

    /// Copies the data of a list to the graphics card. The list must live as long as it is drawn.
    void Load(const BatchList& list);
    /// Counts into `stats` if it is given. `setValues` gives each program what the pass wants on top of the materials.
    void Draw(std::span<const Batch> batches, DrawPass pass, FrameStats* stats,
              const std::function<void(const GpuProgram&)>& setValues = {});

    /// The program of a material, in use and with its values. Null when there is none.
    static const GpuProgram* Use(const DrawItem& item, DrawPass pass);

private:
    void DrawMeshes(const Batch& batch, int vectors);
    void DrawQuads(const Batch& batch, int vectors);
    void NeedQuads(int count);

    const BatchList* _list = nullptr;
    uint32_t _objects = 0;
    uint32_t _vertices = 0;
    uint32_t _quadLayout = 0;
    uint32_t _quadIndices = 0;
    int _quadCapacity = 0;
};

}  // namespace engine
