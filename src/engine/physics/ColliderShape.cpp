/*
 * Builds the form a collider has in the world and answers touches, sweeps and rays against it.
 * Both builders limit their numbers first and then share Place, which sets centre, rotation and
 * scaled axes. A convex solid goes straight to the routines for convex shapes. For a surface, the
 * box or ray of the question is carried into the mesh's own space, where the triangle mesh picks
 * the candidates; touches and sweeps then test each triangle in the world, rays in mesh space.
 */
#include "engine/physics/ColliderShape.h"

#include "engine/physics/TriangleMesh.h"

namespace engine::detail {

namespace {

// Outside of these a scene makes no sense, and products of floats end in infinity.
constexpr float Smallest = 1e-4f;
constexpr float Largest = 1e6f;

// Clamping alone would let NaN through. Infinity becomes 0 as well, while 5e6 becomes 1e6.
float Tame(float value) { return std::isfinite(value) ? std::clamp(value, -Largest, Largest) : 0; }
Vector3 Tame(Vector3 v) { return {Tame(v.X), Tame(v.Y), Tame(v.Z)}; }

/// Keeps the sign: a mesh may be mirrored.
float Thicken(float scale) { return std::abs(scale) < Smallest ? Smallest : scale; }

// The axes carry the scale in their length: unrotated, a scale of (2, 1, 1) makes the first axis
// (2, 0, 0). The scale is taken as it comes, so callers limit it beforehand.
void Place(ColliderShape& shape, Vector3 center, const Quaternion& rotation, Vector3 scale) {
    shape.Rotation = rotation.Normalized();
    shape.Scale = scale;
    shape.Solid.Center = Tame(center);
    shape.Solid.Axes[0] = shape.Rotation * Vector3::Right * scale.X;
    shape.Solid.Axes[1] = shape.Rotation * Vector3::Up * scale.Y;
    shape.Solid.Axes[2] = shape.Rotation * Vector3::Forward * scale.Z;
}

/// A mesh's own measure, in which its triangles stand.
class LocalSpace {
public:
    explicit LocalSpace(const ConvexShape& shape) : _shape(shape) {
        // Dividing by the squared length undoes the scale in a dot product: the axis (2, 0, 0)
        // becomes (0.5, 0, 0), and a world offset of 4 along it becomes 2. This needs axes that
        // are perpendicular and not zero, which Of ensures by thickening the scale.
        for (int i = 0; i < 3; ++i) _axes[i] = shape.Axes[i] / shape.Axes[i].SqrLength();
    }
    Vector3 Direction(Vector3 v) const { return {Dot(v, _axes[0]), Dot(v, _axes[1]), Dot(v, _axes[2])}; }
    Vector3 Point(Vector3 p) const { return Direction(p - _shape.Center); }
    Bounds Box(const Bounds& box) const {
        // Half the box's size as seen along one axis. The result encloses the turned box, so it
        // may be larger than needed but misses nothing.
        const auto size = [&](Vector3 axis) {
            return std::abs(axis.X) * box.Extents.X + std::abs(axis.Y) * box.Extents.Y +
                   std::abs(axis.Z) * box.Extents.Z;
        };
        return {Point(box.Center), {size(_axes[0]), size(_axes[1]), size(_axes[2])}};
    }

private:
    // Only referred to, so the shape must outlive this object.
    const ConvexShape& _shape;
    Vector3 _axes[3];
};

// The triangle's points stay in mesh space; the mesh's centre and axes place them, so no point is
// transformed here.
ConvexShape InWorld(const ConvexShape& mesh, std::span<const Vector3, 3> triangle) {
    return {.Center = mesh.Center, .Axes = {mesh.Axes[0], mesh.Axes[1], mesh.Axes[2]}, .Points = triangle};
}

Bounds Grown(Bounds box, float by) {
    box.Extents += Vector3{by, by, by};
    return box;
}

}  // namespace

ColliderShape ColliderShape::Around(Vector3 center, const Quaternion& rotation, Vector3 halfSizes, float radius) {
    halfSizes = Tame(halfSizes);
    halfSizes = {std::abs(halfSizes.X), std::abs(halfSizes.Y), std::abs(halfSizes.Z)};
    radius = std::abs(Tame(radius));
    // Without a radius the core is the whole solid, and a flat box would have an axis of length
    // zero. With one, a core of no size is fine: that is a ball.
    if (radius == 0) halfSizes = {Thicken(halfSizes.X), Thicken(halfSizes.Y), Thicken(halfSizes.Z)};
    ColliderShape shape;
    Place(shape, center, rotation, halfSizes);
    shape.Solid.Radius = radius;
    return shape;
}

ColliderShape ColliderShape::Of(std::shared_ptr<const TriangleMesh> mesh, bool isConvex, Vector3 center,
                                const Quaternion& rotation, Vector3 scale) {
    // Limited before it is thickened: a broken scale turns into 0 here and then into the smallest
    // one, never into a zero axis.
    scale = Tame(scale);
    ColliderShape shape;
    Place(shape, center, rotation, {Thicken(scale.X), Thicken(scale.Y), Thicken(scale.Z)});
    // Must come before the pointer is moved away below.
    shape.Solid.Points = mesh->Hull();
    shape.IsSurface = !isConvex;
    shape.Mesh = std::move(mesh);
    return shape;
}

bool Touch(const ConvexShape& solid, const ColliderShape& shape) {
    if (!shape.IsSurface) return Touch(solid, shape.Solid);
    struct Search final : TriangleMesh::Visitor {
        void Visit(std::span<const Vector3, 3> triangle) override {
            // The visit goes on after a hit, but the costly test is skipped from then on.
            IsFound = IsFound || Touch(Solid, InWorld(Mesh, triangle));
        }
        Search(const ConvexShape& solid, const ConvexShape& mesh) : Solid(solid), Mesh(mesh) {}
        const ConvexShape& Solid;
        const ConvexShape& Mesh;
        bool IsFound = false;
    } search(solid, shape.Solid);
    // Grown by the touch distance while still in world units, so that triangles just outside the
    // solid's bounds are tested too.
    shape.Mesh->VisitIn(LocalSpace(shape.Solid).Box(Grown(solid.WorldBounds(), TouchDistance)), search);
    return search.IsFound;
}

std::optional<float> Sweep(const ConvexShape& moving, Vector3 way, const ColliderShape& shape) {
    if (!shape.IsSurface) return Sweep(moving, way, shape.Solid);
    struct Search final : TriangleMesh::Visitor {
        void Visit(std::span<const Vector3, 3> triangle) override {
            const std::optional<float> t = Sweep(Moving, Way, InWorld(Mesh, triangle));
            // Triangles come in no order to rely on, so the smallest way is kept; without a hit it
            // stays empty.
            if (t && (!First || *t < *First)) First = t;
        }
        Search(const ConvexShape& moving, Vector3 way, const ConvexShape& mesh)
            : Moving(moving), Way(way), Mesh(mesh) {}
        const ConvexShape& Moving;
        Vector3 Way;
        const ConvexShape& Mesh;
        std::optional<float> First;
    } search(moving, way, shape.Solid);
    Bounds box = moving.WorldBounds();
    // Covers start, end and all between: extents of 1 around 0 with a way of 5 along X reach from
    // -1 to 6.
    box.Encapsulate({box.Center + way, box.Extents});
    shape.Mesh->VisitIn(LocalSpace(shape.Solid).Box(Grown(box, TouchDistance)), search);
    return search.First;
}

std::optional<float> Raycast(const ColliderShape& shape, Vector3 origin, Vector3 direction, float length) {
    if (!shape.IsSurface) return Raycast(shape.Solid, origin, direction, length);
    struct Search final : TriangleMesh::Visitor {
        void Visit(std::span<const Vector3, 3> triangle) override {
            const Vector3 a = triangle[0], ab = triangle[1] - a, ac = triangle[2] - a;
            const Vector3 normal = Cross(ab, ac);
            // Zero for a ray along the plane and negative from behind, so the check below also
            // keeps the division from meeting zero.
            const float facing = -Dot(Direction, normal);
            if (facing <= 0) return;
            // Where the ray meets the triangle's plane, and on which side of its edges.
            const Vector3 start = Origin - a, turned = Cross(start, Direction);
            const float distance = Dot(start, normal) / facing;
            // Shares along both edges, still multiplied by facing, which saves a division. For the
            // triangle (0,0,0), (1,0,0), (0,1,0) and a ray from (0.25, 0.25, 5) down Z, facing is
            // 1, distance 5 and both shares 0.25; their sum of 0.5 is within 1, a hit.
            const float alongAb = Dot(ac, turned), alongAc = -Dot(ab, turned);
            if (distance < 0 || distance > Nearest || alongAb < 0 || alongAc < 0 || alongAb + alongAc > facing) return;
            Nearest = distance;
            IsFound = true;
        }
        Vector3 Origin, Direction;
        float Nearest = 0;
        bool IsFound = false;
    } search;
    const LocalSpace local(shape.Solid);
    search.Origin = local.Point(origin);
    // Not normalized on purpose, so distances mean the same in both spaces. At scale 2, a point 10
    // ahead is 5 away in the mesh, but the direction has length 0.5, so the distance is 10 again.
    search.Direction = local.Direction(direction);
    search.Nearest = length;
    shape.Mesh->VisitAlong(search.Origin, search.Origin + search.Direction * length, search);
    return search.IsFound ? std::optional(search.Nearest) : std::nullopt;
}

}  // namespace engine::detail
