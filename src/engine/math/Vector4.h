#pragma once

#include "engine/math/Vector3.h"

namespace engine {

/// Four numbers that travel together: shader values, texture scale and offset, points before the perspective division.
struct Vector4 {
    float X = 0;
    float Y = 0;
    float Z = 0;
    float W = 0;

    constexpr Vector3 XYZ() const { return {X, Y, Z}; }

    friend constexpr Vector4 operator+(Vector4 a, Vector4 b) { return {a.X + b.X, a.Y + b.Y, a.Z + b.Z, a.W + b.W}; }
    friend constexpr Vector4 operator-(Vector4 a, Vector4 b) { return {a.X - b.X, a.Y - b.Y, a.Z - b.Z, a.W - b.W}; }
    friend constexpr Vector4 operator*(Vector4 v, float factor) {
        return {v.X * factor, v.Y * factor, v.Z * factor, v.W * factor};
    }
    friend constexpr bool operator==(const Vector4& a, const Vector4& b) = default;
};

template <>
struct CustomValue<Vector4> {
    static const CustomOperations Operations;
};

}  // namespace engine
