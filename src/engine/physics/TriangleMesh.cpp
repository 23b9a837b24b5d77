/*
 * Builds, from positions and indices, a Bullet triangle tree for box and line queries and a convex
 * hull. The constructor does all the building, and the queries afterwards just hand the triangles
 * they find to a visitor. Meshes go through Of, which remembers one weakly held result for each
 * mesh instance and builds anew once the version differs.
 */
#include "engine/physics/TriangleMesh.h"

#include "engine/drawing/Mesh.h"
#include "engine/physics/Bullet.h"

#include <LinearMath/btConvexHullComputer.h>

namespace engine::detail {

namespace {

// The corners live on the stack for one call, so a visitor that wants to keep them has to copy
// them.
struct Callback final : btTriangleCallback {
    explicit Callback(TriangleMesh::Visitor& visitor) : Visitor(visitor) {}
    void processTriangle(btVector3* corners, int, int) override {
        const Vector3 triangle[3]{FromBullet(corners[0]), FromBullet(corners[1]), FromBullet(corners[2])};
        Visitor.Visit(triangle);
    }
    TriangleMesh::Visitor& Visitor;
};

}  // namespace

std::shared_ptr<const TriangleMesh> TriangleMesh::Of(const Mesh* mesh) {
    struct Known {
        uint32_t Version;
        std::weak_ptr<const TriangleMesh> Triangles;
    };
    static const auto nothing = std::make_shared<const TriangleMesh>(std::span<Vector3>(), std::span<uint32_t>());
    static std::unordered_map<int32_t, Known> byMesh;
    if (!mesh) return nothing;
    if (const auto found = byMesh.find(mesh->InstanceId()); found != byMesh.end()) {
        const auto triangles = found->second.Triangles.lock();
        if (triangles && found->second.Version == mesh->Version()) return triangles;
    }
    // Each miss clears out what no collider holds any more, so the map doesn't grow with meshes
    // long gone.
    std::erase_if(byMesh, [](const auto& entry) { return entry.second.Triangles.expired(); });
    const auto triangles = std::make_shared<const TriangleMesh>(mesh->Data().Positions, mesh->Data().Indices);
    // This replaces an outdated entry. Whoever still holds the older triangles keeps them alive
    // and unchanged.
    byMesh[mesh->InstanceId()] = {mesh->Version(), triangles};
    return triangles;
}

TriangleMesh::TriangleMesh(std::span<const Vector3> positions, std::span<const uint32_t> indices)
    : _tree(std::make_unique<Tree>()) {
    const auto isUsable = [&](uint32_t index) {
        if (index >= positions.size()) return false;
        const Vector3 p = positions[index];
        return std::isfinite(p.X) && std::isfinite(p.Y) && std::isfinite(p.Z);
    };
    // One or two indices left at the end make no triangle: 7 indices give two.
    for (size_t i = 0; i + 2 < indices.size(); i += 3) {
        const auto triangle = indices.subspan(i, 3);
        if (!std::ranges::all_of(triangle, isUsable)) continue;
        _tree->Indices.insert(_tree->Indices.end(), triangle.begin(), triangle.end());
    }
    if (_tree->Indices.empty()) return;
    _isEmpty = false;

    // Bullet keeps pointers to positions and indices instead of copying them. Both therefore live
    // in the tree and mustn't be resized once the shape exists.
    _tree->Positions.assign(positions.begin(), positions.end());
    _tree->Triangles = std::make_unique<btTriangleIndexVertexArray>(
        static_cast<int>(_tree->Indices.size() / 3), reinterpret_cast<int*>(_tree->Indices.data()),
        static_cast<int>(3 * sizeof(uint32_t)), static_cast<int>(positions.size()), &_tree->Positions[0].X,
        static_cast<int>(sizeof(Vector3)));
    _tree->Shape = std::make_unique<btBvhTriangleMeshShape>(_tree->Triangles.get(), true);
    btGenerateInternalEdgeInfo(_tree->Shape.get(), &_tree->Edges);

    btConvexHullComputer hull;
    hull.compute(&_tree->Positions[0].X, sizeof(Vector3), static_cast<int>(positions.size()), 0, 0);
    _hull.clear();
    for (int i = 0; i < hull.vertices.size(); ++i) _hull.push_back(FromBullet(hull.vertices[i]));
    // Without a computed hull all positions stand in for it, which keeps the promise of one point
    // at least.
    if (_hull.empty()) _hull = _tree->Positions;
}

TriangleMesh::~TriangleMesh() = default;

void TriangleMesh::VisitIn(const Bounds& box, Visitor& visitor) const {
    Callback callback(visitor);
    // There is no shape when no triangle was usable.
    if (_tree->Shape) _tree->Shape->processAllTriangles(&callback, ToBullet(box.Min()), ToBullet(box.Max()));
}

void TriangleMesh::VisitAlong(Vector3 from, Vector3 to, Visitor& visitor) const {
    Callback callback(visitor);
    if (_tree->Shape) _tree->Shape->performRaycast(&callback, ToBullet(from), ToBullet(to));
}

}  // namespace engine::detail
