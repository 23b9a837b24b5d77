#pragma once

#include "engine/math/Quaternion.h"
#include "engine/math/Vector4.h"

namespace engine {

/// Acts on column vectors: a * b applies b first. Kept column by column, as shaders take it.
struct Matrix4 {
    std::array<float, 16> Values{1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

    static const Matrix4 Identity;
    /// Scales, then turns, then moves.
    static Matrix4 From(Vector3 position, const Quaternion& rotation, Vector3 scale = Vector3::One);

    constexpr float& At(int row, int column) { return Values[column * 4 + row]; }
    constexpr float At(int row, int column) const { return Values[column * 4 + row]; }

    /// A matrix that can't be undone, such as one with a scale of 0, gives all zeros.
    Matrix4 Inverse() const;
    /// Without perspective division: projections are applied to a Vector4.
    Vector3 Point(Vector3 point) const;
    /// With scale, without position.
    Vector3 Direction(Vector3 direction) const;

    friend Matrix4 operator*(const Matrix4& a, const Matrix4& b);
    friend Vector4 operator*(const Matrix4& matrix, Vector4 v);
};

constexpr Matrix4 Matrix4::Identity{};

}  // namespace engine
