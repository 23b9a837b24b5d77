#pragma once

#include "engine/math/Vector3.h"

namespace engine::detail {

/// A point on the walkable surface and the polygon that it lies on. The polygon's number ends when its tile is
/// replaced.
struct SurfacePoint {
    Vector3 Position;
    uint32_t Polygon = 0;
};

/// A way over the surface: all polygons from the first to the last, and the point where it ends.
struct Route {
    std::vector<uint32_t> Polygons;
    Vector3 End;
};

}  // namespace engine::detail
