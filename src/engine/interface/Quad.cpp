#include "engine/interface/Quad.h"

#include "engine/drawing/Material.h"
#include "engine/drawing/Texture.h"

namespace engine {

bool HitArea::Contains(Vector2 point) const {
    if (Clip && !Clip->Contains(point)) return false;
    const auto& [min, topLeft, max, bottomRight] = Corners;
    if (min.X == topLeft.X && min.Y == bottomRight.Y && max.X == bottomRight.X && max.Y == topLeft.Y) {
        return Rect{min, max - min}.Contains(point);
    }
    // On the same side of all four edges, whichever way round the element is seen.
    int turns = 0;
    for (size_t i = 0; i < Corners.size(); ++i) {
        const Vector2 edge = Corners[(i + 1) % Corners.size()] - Corners[i];
        const Vector2 way = point - Corners[i];
        turns += edge.X * way.Y - edge.Y * way.X < 0 ? -1 : 1;
    }
    return std::abs(turns) == 4;
}

}  // namespace engine
