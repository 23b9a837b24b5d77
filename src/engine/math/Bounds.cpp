/*
 * Builds and queries boxes kept as centre and half size. Growing a box goes back to its corners
 * and through Between, which takes its two points in any order.
 */
#include "engine/math/Bounds.h"

namespace engine {

namespace {

Vector3 Smaller(Vector3 a, Vector3 b) { return {std::min(a.X, b.X), std::min(a.Y, b.Y), std::min(a.Z, b.Z)}; }
Vector3 Larger(Vector3 a, Vector3 b) { return {std::max(a.X, b.X), std::max(a.Y, b.Y), std::max(a.Z, b.Z)}; }

}  // namespace

Bounds Bounds::Between(Vector3 a, Vector3 b) {
    const Vector3 min = Smaller(a, b);
    const Vector3 max = Larger(a, b);
    // From (4, 0, 0) and (0, 2, 0) come the centre (2, 1, 0) and the extents (2, 1, 0).
    const Vector3 center = min + (max - min) * 0.5f;
    // The centre is rounded, so the two halves can differ; both points must be inside.
    return {center, Larger(max - center, center - min)};
}

void Bounds::Encapsulate(Vector3 point) { *this = Between(Smaller(Min(), point), Larger(Max(), point)); }

void Bounds::Encapsulate(const Bounds& other) {
    *this = Between(Smaller(Min(), other.Min()), Larger(Max(), other.Max()));
}

bool Bounds::Contains(Vector3 point) const {
    const Vector3 way = point - Center;
    return std::abs(way.X) <= Extents.X && std::abs(way.Y) <= Extents.Y && std::abs(way.Z) <= Extents.Z;
}

// Clamps each axis by itself: in a box from 0 to 2, (5, 1, -3) becomes (2, 1, 0).
Vector3 Bounds::ClosestPoint(Vector3 point) const { return Larger(Min(), Smaller(point, Max())); }

}  // namespace engine
