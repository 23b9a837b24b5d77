#pragma once

#include "engine/math/Vector3.h"

namespace engine {

/// A way over the walkable ground. One that wasn't found has no points.
struct Path {
    bool Found = false;
    /// From start to end, as few as needed.
    std::vector<Vector3> Corners;
    /// The same way with points on the ground that are at most 1 m apart.
    std::vector<Vector3> Steps;
    float Length = 0;
};

}  // namespace engine
