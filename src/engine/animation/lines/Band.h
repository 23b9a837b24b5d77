#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/Color.h"
#include "engine/math/Vector2.h"

namespace engine {

class DrawList;
class Renderer;

struct BandPoint {
    Vector3 Position;  // in the world
    float Width = 0;
    float Along = 0;  // of the texture
    Color Tint;
};

/// A flat band through all points that shows its face to the viewer. Used by trails and lines.
void AddBand(DrawList& list, const Renderer& renderer, const std::vector<BandPoint>& points, float textureHeight = 1);
Bounds BoundsOf(const std::vector<BandPoint>& points);

}  // namespace engine
