#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/Matrix4.h"

#include <span>
#include <vector>

namespace engine::detail {

/// World-space copies of solid shapes. A scan works on them alone, so it may run on other threads and over many frames
/// while the colliders themselves move on.
class SolidGeometry {
public:
    struct Shape {
        Bounds Box;
        int FirstIndex;
        int IndexCount;
        /// A convex body: nobody walks inside it. Other meshes are only their surface.
        bool IsFilled;
    };

    void AddBox(const Matrix4& toWorld, Vector3 center, Vector3 size);
    /// A sphere when both ends are the same point.
    void AddCapsule(Vector3 end, Vector3 otherEnd, float radius);
    /// Three indices a triangle, clockwise when seen from outside.
    void AddMesh(const Matrix4& toWorld, std::span<const Vector3> vertices, std::span<const int> indices,
                 bool isConvex);

    const std::vector<Vector3>& Vertices() const { return _vertices; }
    const std::vector<int>& Indices() const { return _indices; }
    const std::vector<Shape>& Shapes() const { return _shapes; }

private:
    void Finish(size_t firstVertex, size_t firstIndex, bool isFilled);

    std::vector<Vector3> _vertices;
    std::vector<int> _indices;
    std::vector<Shape> _shapes;
};

}  // namespace engine::detail
