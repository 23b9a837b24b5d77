/*
 * Builds, inverts and applies 4 x 4 transforms. From writes the turned and scaled axes into the
 * first three columns and the position into the fourth; Point and Direction both go through the
 * product with a Vector4 and differ only in its W. All of it relies on element (row, column)
 * standing at column * 4 + row.
 */
#include "engine/math/Matrix4.h"

namespace engine {

Matrix4 Matrix4::From(Vector3 position, const Quaternion& rotation, Vector3 scale) {
    // The scale multiplies the axis after it is turned, so it stretches along the object's own
    // axes, not the world's.
    const Vector3 right = rotation * Vector3::Right * scale.X;
    const Vector3 up = rotation * Vector3::Up * scale.Y;
    const Vector3 forward = rotation * Vector3::Forward * scale.Z;
    return {{right.X, right.Y, right.Z, 0, up.X, up.Y, up.Z, 0, forward.X, forward.Y, forward.Z, 0, position.X,
             position.Y, position.Z, 1}};
}

Matrix4 Matrix4::Inverse() const {
    // Doubles: products of small scales would vanish in floats.
    std::array<double, 16> m{};
    std::copy(Values.begin(), Values.end(), m.begin());
    // The 2 x 2 determinants of the first two columns and of the last two, by pairs of rows.
    const auto pair = [&](int column, int a, int b) {
        // For example, pair(0, 0, 1) is m[0] * m[5] - m[1] * m[4].
        return m[column * 4 + a] * m[column * 4 + 4 + b] - m[column * 4 + b] * m[column * 4 + 4 + a];
    };
    const double s0 = pair(0, 0, 1), s1 = pair(0, 0, 2), s2 = pair(0, 0, 3);
    const double s3 = pair(0, 1, 2), s4 = pair(0, 1, 3), s5 = pair(0, 2, 3);
    const double c0 = pair(2, 0, 1), c1 = pair(2, 0, 2), c2 = pair(2, 0, 3);
    const double c3 = pair(2, 1, 2), c4 = pair(2, 1, 3), c5 = pair(2, 2, 3);
    // Each s is multiplied by the c of the other two rows. A scale of 2 on all axes gives s0 = 4,
    // c5 = 2 and a determinant of 8; the first value of the inverse is then m[5] * c5 / 8 = 0.5.
    const double determinant = s0 * c5 - s1 * c4 + s2 * c3 + s3 * c2 - s4 * c1 + s5 * c0;
    // Just an exact 0 ends here; a tiny determinant still goes on to the division.
    if (determinant == 0) return {std::array<float, 16>{}};

    const std::array<double, 16> adjugate{m[5] * c5 - m[6] * c4 + m[7] * c3,     -m[1] * c5 + m[2] * c4 - m[3] * c3,
                                          m[13] * s5 - m[14] * s4 + m[15] * s3,  -m[9] * s5 + m[10] * s4 - m[11] * s3,
                                          -m[4] * c5 + m[6] * c2 - m[7] * c1,    m[0] * c5 - m[2] * c2 + m[3] * c1,
                                          -m[12] * s5 + m[14] * s2 - m[15] * s1, m[8] * s5 - m[10] * s2 + m[11] * s1,
                                          m[4] * c4 - m[5] * c2 + m[7] * c0,     -m[0] * c4 + m[1] * c2 - m[3] * c0,
                                          m[12] * s4 - m[13] * s2 + m[15] * s0,  -m[8] * s4 + m[9] * s2 - m[11] * s0,
                                          -m[4] * c3 + m[5] * c1 - m[6] * c0,    m[0] * c3 - m[1] * c1 + m[2] * c0,
                                          -m[12] * s3 + m[13] * s1 - m[14] * s0, m[8] * s3 - m[9] * s1 + m[10] * s0};
    Matrix4 inverse;
    for (int i = 0; i < 16; ++i) inverse.Values[i] = static_cast<float>(adjugate[i] / determinant);
    return inverse;
}

// With W = 1 the fourth column, the position, is added once.
Vector3 Matrix4::Point(Vector3 point) const { return (*this * Vector4{point.X, point.Y, point.Z, 1}).XYZ(); }

Vector3 Matrix4::Direction(Vector3 direction) const {
    // W = 0 cancels the position.
    return (*this * Vector4{direction.X, direction.Y, direction.Z, 0}).XYZ();
}

Matrix4 operator*(const Matrix4& a, const Matrix4& b) {
    Matrix4 product;
    for (int column = 0; column < 4; ++column) {
        for (int row = 0; row < 4; ++row) {
            float sum = 0;
            for (int i = 0; i < 4; ++i) sum += a.At(row, i) * b.At(i, column);
            product.At(row, column) = sum;
        }
    }
    return product;
}

Vector4 operator*(const Matrix4& matrix, Vector4 v) {
    const auto row = [&](int i) {
        return matrix.At(i, 0) * v.X + matrix.At(i, 1) * v.Y + matrix.At(i, 2) * v.Z + matrix.At(i, 3) * v.W;
    };
    return {row(0), row(1), row(2), row(3)};
}

}  // namespace engine
