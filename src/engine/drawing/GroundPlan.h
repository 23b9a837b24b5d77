#pragma once

#include "engine/data/Reflect.h"
#include "engine/math/Color.h"
#include "engine/math/Vector2.h"

namespace engine {

struct MeshData;

/// One stroke of the brush: a line as wide as a path; a single point makes a round patch.
struct GroundStroke {
    std::vector<Vector2> Line;  // x and z, in metres
    float Width = 4;
    /// Metres over which it wears off beyond its width. At 0 the triangles end at its edge, as those of a path do.
    float Fade = 0;
    /// How far a clean edge wanders, in metres: trodden paths aren't as straight as roads.
    float Wander = 0;
    /// What it paints; without one it only shapes.
    std::optional<::engine::Color> Color;
    /// Where it puts the surface: banks, hollows, shores.
    std::optional<float> Height;
    REFLECT(GroundStroke, Line, Width, Fade, Wander, Color, Height)
};

/// Ground in small triangles, painted and shaped by strokes, the later over the earlier ones. Places are those of its
/// object. Its edges are as high as the strokes make them, so that neighbours meet. What one walks on are colliders.
struct GroundPlan {
    Vector2 Center;
    Vector2 Size{20, 20};
    /// Length of a triangle's sides, at least 0.1.
    float Cell = 1.2f;
    ::engine::Color Color;
    /// How much lighter or darker single triangles are.
    float Variation = 0.03f;
    /// How far corners lie below the surface, in metres.
    float Roughness = 0.03f;
    int Seed = 0;
    std::vector<GroundStroke> Strokes;
    REFLECT(GroundPlan, Center, Size, Cell, Color, Variation, Roughness, Seed, Strokes)
};

MeshData BuildGround(const GroundPlan& plan);

}  // namespace engine
