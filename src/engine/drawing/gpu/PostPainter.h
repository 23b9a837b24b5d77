#pragma once

#include "engine/drawing/gpu/TargetPool.h"

namespace engine {

class Camera;
class PostVolume;

/// The effects of one camera's picture: those that are switched on and have what they need.
class PostPainter {
public:
    PostPainter(const Camera& camera, TargetPool& targets);

    bool NeedsDepth() const { return _occlusion; }
    /// Into the scene's target, before what one sees through. `depth` holds that of everything solid.
    void DrawOcclusion(const GpuTarget& depth, const GpuTarget& scene) const;
    /// The finished picture into the target in use.
    void Finish(const GpuTarget& picture, const GpuTarget* goal, Vector2Int goalSize, bool keepsOpacity) const;

private:
    TargetPool::Loan DrawBloom(const GpuTarget& picture) const;

    TargetPool& _targets;
    const class AmbientOcclusion* _occlusion = nullptr;
    const class Bloom* _bloom = nullptr;
    const class Vignette* _vignette = nullptr;
};

}  // namespace engine
