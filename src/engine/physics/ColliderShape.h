#pragma once

#include "engine/math/Quaternion.h"
#include "engine/physics/ConvexShape.h"

namespace engine::detail {

class TriangleMesh;

/// What a collider is where it stands: a convex solid, or the surface of a mesh, which has no inside.
struct ColliderShape {
    ConvexShape Solid;  // of a surface: the hull of its points
    bool IsSurface = false;
    std::shared_ptr<const TriangleMesh> Mesh;  // null for simple solids
    Quaternion Rotation;
    Vector3 Scale;  // half sizes of the core, or the scale of the mesh

    /// Everything within a radius of a box.
    static ColliderShape Around(Vector3 center, const Quaternion& rotation, Vector3 halfSizes, float radius);
    static ColliderShape Of(std::shared_ptr<const TriangleMesh> mesh, bool isConvex, Vector3 center,
                            const Quaternion& rotation, Vector3 scale);
};

bool Touch(const ConvexShape& solid, const ColliderShape& shape);
std::optional<float> Sweep(const ConvexShape& moving, Vector3 way, const ColliderShape& shape);
/// A surface is hit from its front only.
std::optional<float> Raycast(const ColliderShape& shape, Vector3 origin, Vector3 direction, float length);

}  // namespace engine::detail
