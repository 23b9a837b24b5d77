#pragma once

#include "engine/math/Bounds.h"

namespace engine::detail {

/// A convex solid where it stands in the world: everything within Radius of its core. The core is a box, for a sphere
/// without any size and for a capsule without width, or the hull of some points.
struct ConvexShape {
    Vector3 Center;
    /// From the centre to the middles of the box's sides; for a hull the axes that its points are counted in.
    Vector3 Axes[3];
    float Radius = 0;
    std::span<const Vector3> Points;

    Bounds WorldBounds() const;
};

/// So near counts as touching: what floats can tell apart some hundred metres from the origin.
constexpr float TouchDistance = 1e-4f;

bool Touch(const ConvexShape& a, const ConvexShape& b);
/// The point itself if it is inside.
Vector3 ClosestPoint(const ConvexShape& shape, Vector3 point);
/// The fraction of the way at which the moving shape first touches the other one; 0 if it does so from the start.
std::optional<float> Sweep(const ConvexShape& moving, Vector3 way, const ConvexShape& other);
/// The distance along a direction of length 1. None if the ray starts inside.
std::optional<float> Raycast(const ConvexShape& shape, Vector3 origin, Vector3 direction, float length);

}  // namespace engine::detail
