#pragma once

#include "engine/drawing/gpu/BatchPainter.h"
#include "engine/drawing/gpu/GpuTarget.h"
#include "engine/math/FloatRange.h"

namespace engine {

class Camera;
class Light;
struct PictureValues;

/// The sun's view of what a camera sees: everything that it doesn't reach lies in the shadow.
class ShadowMap {
public:
    /// Draws it, and says in the values where it lies. Leaves the shadows off when there is nothing to cast any.
    /// `heights` are those between which the camera sees anything.
    void Draw(const Camera& camera, const Light& sun, FloatRange heights, PictureValues& values, uint32_t valuesBuffer);

private:
    std::unique_ptr<GpuTarget> _target;
    DrawList _list;
    BatchList _batches;
    std::unique_ptr<BatchPainter> _painter;
};

}  // namespace engine
