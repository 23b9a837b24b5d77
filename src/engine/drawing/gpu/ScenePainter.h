#pragma once

#include "engine/drawing/BatchList.h"
#include "engine/drawing/FrameStats.h"
#include "engine/drawing/gpu/BatchPainter.h"
#include "engine/drawing/gpu/HighlightPainter.h"
#include "engine/drawing/gpu/PictureValues.h"
#include "engine/drawing/gpu/ShadowMap.h"
#include "engine/drawing/gpu/TargetPool.h"

namespace engine {

class Camera;

/// Makes the picture of one camera after another: shadows, solid things, the sky, what one sees through, glows,
/// effects.
class ScenePainter final : public GpuResource {
public:
    ScenePainter();
    ~ScenePainter();

    /// Into the camera's texture, or into `screen`, which is null for the window.
    void Draw(const Camera& camera, const GpuTarget* screen);

    /// Flat pictures over all of that, in pixels of the window.
    void DrawOverlay(const DrawList& list, Vector2Int size);

    /// One pass over a whole target.
    void DrawThrough(const Texture& source, const GpuTarget& target, const Material& material);
    void EndFrame() { _targets.EndFrame(); }

    FrameStats Stats;

private:
    void SetView(const Camera& camera, Vector2Int size);
    void SetLight(const Camera& camera);
    void LoadValues();
    void Clear(const Camera& camera);
    void DrawSky();
    void LookFlat(Vector2Int size);
    void DrawFlat(const DrawList& list, const std::function<void(const GpuProgram&)>& setValues = {});

    DrawList _list;
    FloatRange _heights;  // of what is in it
    BatchList _batches;
    BatchPainter _painter;
    BatchList _flatBatches;
    BatchPainter _flatPainter;
    ShadowMap _shadows;
    HighlightPainter _highlights;
    TargetPool _targets;
    PictureValues _values;
    uint32_t _valuesBuffer = 0;
};

}  // namespace engine
