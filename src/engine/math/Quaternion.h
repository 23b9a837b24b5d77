#pragma once

#include "engine/math/Vector3.h"

namespace engine {

/// A rotation. p * q applies q first, q * v turns the vector.
struct Quaternion {
    float X = 0;
    float Y = 0;
    float Z = 0;
    float W = 1;

    static const Quaternion Identity;

    Quaternion Normalized() const;
    constexpr Quaternion Inverse() const { return {-X, -Y, -Z, W}; }
    /// What Euler takes, each angle in [0, 360).
    Vector3 EulerAngles() const;
    /// The y of the Euler angles.
    float Yaw() const;

    friend constexpr Quaternion operator*(const Quaternion& p, const Quaternion& q) {
        return {p.W * q.X + p.X * q.W + p.Y * q.Z - p.Z * q.Y, p.W * q.Y + p.Y * q.W + p.Z * q.X - p.X * q.Z,
                p.W * q.Z + p.Z * q.W + p.X * q.Y - p.Y * q.X, p.W * q.W - p.X * q.X - p.Y * q.Y - p.Z * q.Z};
    }
    friend constexpr Vector3 operator*(const Quaternion& q, Vector3 v) {
        const Vector3 axis{q.X, q.Y, q.Z};
        const Vector3 turn = 2 * Cross(axis, v);
        return v + q.W * turn + Cross(axis, turn);
    }
};

constexpr Quaternion Quaternion::Identity{0, 0, 0, 1};

constexpr float Dot(const Quaternion& p, const Quaternion& q) { return p.X * q.X + p.Y * q.Y + p.Z * q.Z + p.W * q.W; }

/// Identity when the axis has no direction.
Quaternion AngleAxis(float degrees, Vector3 axis);
/// Turns about forward first, then about right, then about up.
Quaternion Euler(float x, float y, float z);
inline Quaternion Euler(Vector3 degrees) { return Euler(degrees.X, degrees.Y, degrees.Z); }
/// Identity without a direction. Where `up` can't tell the roll (zero, or along the direction), the shortest turn.
Quaternion LookRotation(Vector3 forward, Vector3 up = Vector3::Up);

/// Degrees; 0 for rotations that are as good as equal.
float Angle(const Quaternion& p, const Quaternion& q);
/// Both blends take the shorter way and clamp t.
Quaternion Slerp(const Quaternion& p, const Quaternion& q, float t);
Quaternion Lerp(const Quaternion& p, const Quaternion& q, float t);
Quaternion RotateTowards(const Quaternion& from, const Quaternion& to, float maxDegrees);

/// Stands in content as Euler angles, in saves exactly, with its four numbers.
template <>
struct CustomValue<Quaternion> {
    static const CustomOperations Operations;
};

}  // namespace engine
