#pragma once

#include "engine/math/Bounds.h"
#include "engine/scene/LayerMask.h"

namespace engine::detail {

/// Copies of what can't be walked through, as triangles in the world. A scan works on them alone, so it may run on
/// other threads and over many frames while the colliders themselves move on.
class SolidGeometry {
public:
    using Triangle = std::array<Vector3, 3>;
    struct Shape {
        Bounds Box;
        size_t First;
        size_t Count;
        /// A convex body: nobody walks inside it. Others are only their surface, which is walked on from its front.
        bool IsFilled;
        /// It fills its box. Most of what stands in a scene does.
        bool IsBox;
    };

    /// Colliders of the layers that reach into the box, as they are now. Neither triggers nor what was destroyed in
    /// this frame.
    void CopyColliders(const Bounds& box, LayerMask layers);

    const std::vector<Triangle>& Triangles() const { return _triangles; }
    const std::vector<Shape>& Shapes() const { return _shapes; }

private:
    void AddBox(Vector3 center, const Vector3 (&axes)[3]);
    /// A sphere when both ends are the same point.
    void AddCapsule(Vector3 end, Vector3 otherEnd, float radius);
    void Finish(bool isFilled);

    std::vector<Triangle> _triangles;
    std::vector<Shape> _shapes;
};

}  // namespace engine::detail
