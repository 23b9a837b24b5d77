#pragma once

#include "engine/math/Bounds.h"

namespace engine {
class Mesh;
}

namespace engine::detail {

/// The triangles of a mesh in an order that finds those of a place quickly, and the hull around them. Made once for all
/// colliders that use the mesh. Triangles run clockwise seen from the front.
class TriangleMesh {
public:
    struct Visitor {
        virtual void Visit(std::span<const Vector3, 3> triangle) = 0;

    protected:
        ~Visitor() = default;
    };
    struct Tree;

    /// Shared by all who ask for the same mesh as it is now; null gives one without triangles.
    static std::shared_ptr<const TriangleMesh> Of(const Mesh* mesh);
    /// Triangles with an index that no position has are left out.
    TriangleMesh(std::span<const Vector3> positions, std::span<const uint32_t> indices);
    ~TriangleMesh();

    bool IsEmpty() const { return _isEmpty; }
    /// One point at least.
    std::span<const Vector3> Hull() const { return _hull; }
    void VisitIn(const Bounds& box, Visitor& visitor) const;
    void VisitAlong(Vector3 from, Vector3 to, Visitor& visitor) const;
    Tree& InTree() const { return *_tree; }

private:
    bool _isEmpty = true;
    std::vector<Vector3> _hull{Vector3::Zero};
    std::unique_ptr<Tree> _tree;
};

}  // namespace engine::detail
