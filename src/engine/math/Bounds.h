#pragma once

#include "engine/math/Vector3.h"

namespace engine {

/// A box along the axes.
struct Bounds {
    Vector3 Center;
    Vector3 Extents;  // half of its size

    /// The smallest box around both points.
    static Bounds Between(Vector3 a, Vector3 b);

    constexpr Vector3 Min() const { return Center - Extents; }
    constexpr Vector3 Max() const { return Center + Extents; }

    void Encapsulate(Vector3 point);
    void Encapsulate(const Bounds& other);
    /// The edges are inside.
    bool Contains(Vector3 point) const;
    /// The point itself if it is inside.
    Vector3 ClosestPoint(Vector3 point) const;
};

template <>
struct CustomValue<Bounds> {
    static const CustomOperations Operations;
};

}  // namespace engine
