#pragma once

#include "engine/drawing/BatchList.h"
#include "engine/drawing/gpu/BatchPainter.h"
#include "engine/drawing/gpu/TargetPool.h"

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
    /// What is drawn together.
    struct Load {
        DrawList Items;
        BatchList Batches;
        BatchPainter Painter;
    };
    void Fill(Load& load, std::span<HighlightEffect* const> effects);
    void DrawSurface(HighlightEffect& effect);
    void DrawHidden(CoverMeter* cover, float enough, const std::function<void(float strength)>& draw);
    void DrawGlows(std::span<HighlightEffect*> alike, const GpuTarget& scene, const GpuTarget& depth,
                   TargetPool& targets);

    const Camera* _camera = nullptr;
    std::vector<HighlightEffect*> _effects;
    std::vector<HighlightEffect*> _covers;  // through which nothing shows
    Load _shown;
    Load _covering;
};

}  // namespace engine
