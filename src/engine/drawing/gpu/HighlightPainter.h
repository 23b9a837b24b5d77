#pragma once

#include "engine/drawing/BatchList.h"
#include "engine/drawing/gpu/BatchPainter.h"
#include "engine/drawing/gpu/TargetPool.h"

#include <functional>

namespace engine {

class Camera;
class CoverMeter;
class HighlightEffect;

/// Draws the highlights that one camera sees.
class HighlightPainter {
public:
    /// Finds them; true if there are any.
    bool Collect(const Camera& camera);
    /// Into the scene's target. `depth` holds that of everything solid.
    void Draw(const GpuTarget& scene, const GpuTarget& depth, TargetPool& targets);

private:
    void Load(HighlightEffect& effect);
    void DrawSurface(HighlightEffect& effect);
    static void DrawHidden(CoverMeter* cover, float enough, const std::function<void(float strength)>& draw);
    void DrawGlows(std::span<HighlightEffect*> alike, const GpuTarget& scene, const GpuTarget& depth,
                   TargetPool& targets);

    const Camera* _camera = nullptr;
    std::vector<HighlightEffect*> _effects;
    DrawList _list;
    BatchList _batches;
    BatchPainter _painter;
};

}  // namespace engine
