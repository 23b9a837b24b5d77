/*
 * Turns the colliders in a box into triangles in world space. CopyColliders picks and sorts the
 * entries, then has a mesh, a capsule or a box append its triangles to one common list. Finish has
 * to follow each of them, since it takes everything behind the latest shape as the next one.
 */
#include "engine/navigation/SolidGeometry.h"

#include "engine/math/Matrix4.h"
#include "engine/objects/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/ColliderWorld.h"
#include "engine/physics/Physics.h"
#include "engine/physics/TriangleMesh.h"

#include <numbers>

namespace engine::detail {

namespace {

constexpr size_t TrianglesOfBox = 12;

// Brings all eight corners over and puts a box around them. For a turned mesh that box is larger
// than need be, never too small. It starts from corner 0, the minimum, so that the origin doesn't
// get in by accident.
Bounds InSpaceOf(const Matrix4& toWorld, const Bounds& box) {
    const Matrix4 toLocal = toWorld.Inverse();
    Bounds local{toLocal.Point(box.Min()), {}};
    for (int corner = 1; corner < 8; ++corner) {
        const Vector3 side{corner & 1 ? 1.f : -1.f, corner & 2 ? 1.f : -1.f, corner & 4 ? 1.f : -1.f};
        local.Encapsulate(toLocal.Point(box.Center + side * box.Extents));
    }
    return local;
}

/// Takes the triangles of a mesh over into the world.
struct MeshCopy final : TriangleMesh::Visitor {
    MeshCopy(const ColliderShape& shape, std::vector<SolidGeometry::Triangle>& triangles)
        : ToWorld(Matrix4::From(shape.Solid.Center, shape.Rotation, shape.Scale)),
          IsMirrored(shape.Scale.X * shape.Scale.Y * shape.Scale.Z < 0),
          Triangles(triangles) {}

    void Visit(std::span<const Vector3, 3> t) override {
        Triangles.push_back({ToWorld.Point(t[0]), ToWorld.Point(t[1]), ToWorld.Point(t[2])});
        // Mirroring turns the order of the corners round, and that order tells the front of a
        // surface. Swapping two of them restores it.
        if (IsMirrored) std::swap(Triangles.back()[1], Triangles.back()[2]);
    }

    const Matrix4 ToWorld;
    // True for an odd number of negative factors: (-1, 1, 1) mirrors, (-1, -1, 1) is only half a
    // turn.
    const bool IsMirrored;
    std::vector<SolidGeometry::Triangle>& Triangles;
};

}  // namespace

void SolidGeometry::CopyColliders(const Bounds& box, LayerMask layers) {
    Physics* physics = Physics::Current();
    if (!physics) return;
    std::vector<const ColliderEntry*> entries;
    std::ranges::copy_if(physics->Colliders().In(box), std::back_inserter(entries), [&](const ColliderEntry* entry) {
        return entry->IsPresent() && !entry->IsTrigger && layers.Has(entry->Source->Owner().Layer());
    });
    // The same world gives the same surface, in whatever order the colliders were found.
    std::ranges::sort(entries, {}, [](const ColliderEntry* entry) { return entry->Source->InstanceId(); });

    for (const ColliderEntry* entry : entries) {
        const ColliderShape& shape = entry->Shape;
        const ConvexShape& solid = shape.Solid;
        if (shape.Mesh) {
            MeshCopy copy(shape, _triangles);
            // A body is copied whole, even where it sticks out of the box: its inside is what lies
            // between its lowest and highest faces. Of a surface, the part near the box is enough.
            shape.Mesh->VisitIn(InSpaceOf(copy.ToWorld, shape.IsSurface ? box : entry->Box), copy);
        } else if (solid.Radius > 0) {
            AddCapsule(solid.Center - solid.Axes[1], solid.Center + solid.Axes[1], solid.Radius);
        } else {
            AddBox(solid.Center, solid.Axes);
        }
        Finish(!shape.IsSurface);
    }
}

void SolidGeometry::AddBox(Vector3 center, const Vector3 (&axes)[3]) {
    const auto corner = [&](int index) {
        return center + axes[0] * (index & 1 ? 1.f : -1.f) + axes[1] * (index & 2 ? 1.f : -1.f) +
               axes[2] * (index & 4 ? 1.f : -1.f);
    };
    // The bits of a corner's number choose its side along each axis. Each face goes round its rim,
    // so a and c are opposite: 0, 1, 3, 2 becomes 0, 1, 3 and 0, 3, 2. Opposite faces wind alike,
    // so the order doesn't tell which side is out.
    constexpr int Faces[6][4] = {{0, 1, 3, 2}, {4, 5, 7, 6}, {0, 2, 6, 4}, {1, 3, 7, 5}, {0, 1, 5, 4}, {2, 3, 7, 6}};
    for (const auto& [a, b, c, d] : Faces) {
        _triangles.push_back({corner(a), corner(b), corner(c)});
        _triangles.push_back({corner(a), corner(c), corner(d)});
    }
}

void SolidGeometry::AddCapsule(Vector3 end, Vector3 otherEnd, float radius) {
    constexpr int Sides = 10;
    const Vector3 way = otherEnd - end;
    // The rings lie around the Z axis, which is turned along the way. A sphere has no way, and any
    // direction serves.
    const Quaternion turn = LookRotation(way == Vector3::Zero ? Vector3::Up : way);
    const auto point = [&](int ring, int side) {
        // Rings 0 to 2 belong to one end, 3 to 5 to the other. The band between the two equators
        // is the straight part.
        constexpr float Latitudes[] = {-90, -50, 0, 0, 50, 90};
        const float latitude = Latitudes[ring] * DegreesToRadians;
        const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(side) / Sides;
        const Vector3 direction{std::cos(angle) * std::cos(latitude), std::sin(angle) * std::cos(latitude),
                                std::sin(latitude)};
        return (ring < 3 ? end : otherEnd) + turn * direction * radius;
    };
    // Side 10 meets side 0 and closes the ring. The flat sides lie slightly inside the round body:
    // at radius 0.5 their middles are about 0.476 from the axis.
    for (int side = 0; side < Sides; ++side) {
        for (int ring = 0; ring < 5; ++ring) {
            _triangles.push_back({point(ring, side), point(ring, side + 1), point(ring + 1, side)});
            _triangles.push_back({point(ring, side + 1), point(ring + 1, side + 1), point(ring + 1, side)});
        }
    }
}

void SolidGeometry::Finish(bool isFilled) {
    const size_t first = _shapes.empty() ? 0 : _shapes.back().First + _shapes.back().Count;
    // A mesh may have had no triangle to give. It gets no shape, and the bounds below can count on
    // a first corner.
    if (first == _triangles.size()) return;
    Vector3 min = _triangles[first][0];
    Vector3 max = min;
    for (size_t i = first; i < _triangles.size(); ++i) {
        for (const Vector3 v : _triangles[i]) {
            min = {std::min(min.X, v.X), std::min(min.Y, v.Y), std::min(min.Z, v.Z)};
            max = {std::max(max.X, v.X), std::max(max.Y, v.Y), std::max(max.Z, v.Z)};
        }
    }
    const size_t count = _triangles.size() - first;
    const auto isCorner = [&](Vector3 v) {
        // Compares exactly: the extremes were taken from these very corners. A box turned askew
        // has corners between them and counts as an ordinary body.
        return (v.X == min.X || v.X == max.X) && (v.Y == min.Y || v.Y == max.Y) && (v.Z == min.Z || v.Z == max.Z);
    };
    const bool isBox = isFilled && count == TrianglesOfBox &&
                       std::ranges::all_of(std::span(_triangles).subspan(first), [&](const Triangle& triangle) {
                           return std::ranges::all_of(triangle, isCorner);
                       });
    _shapes.push_back({Bounds::Between(min, max), first, count, isFilled, isBox});
}

}  // namespace engine::detail
