#pragma once

#include "engine/math/Vector2.h"

// Left-handed: x right, y up, z forward. A positive angle about up turns clockwise seen from above, about right turns
// the nose down, about forward turns counter-clockwise on the screen. Angles are degrees.

namespace engine {

struct Vector3 {
    float X = 0;
    float Y = 0;
    float Z = 0;

    static const Vector3 Zero;
    static const Vector3 One;
    static const Vector3 Up;
    static const Vector3 Right;
    static const Vector3 Forward;

    constexpr Vector2 XY() const { return {X, Y}; }
    constexpr float SqrLength() const { return X * X + Y * Y + Z * Z; }
    float Length() const { return std::sqrt(SqrLength()); }
    /// Zero when the length is 1e-5 or less.
    Vector3 Normalized() const {
        const float length = Length();
        return length > 1e-5f ? *this / length : Zero;
    }

    constexpr Vector3& operator+=(Vector3 v) { return *this = {X + v.X, Y + v.Y, Z + v.Z}; }
    constexpr Vector3& operator-=(Vector3 v) { return *this = {X - v.X, Y - v.Y, Z - v.Z}; }
    constexpr Vector3& operator*=(float factor) { return *this = {X * factor, Y * factor, Z * factor}; }
    constexpr Vector3& operator/=(float divisor) { return *this = {X / divisor, Y / divisor, Z / divisor}; }

    friend constexpr Vector3 operator-(Vector3 v) { return {-v.X, -v.Y, -v.Z}; }
    friend constexpr Vector3 operator+(Vector3 a, Vector3 b) { return a += b; }
    friend constexpr Vector3 operator-(Vector3 a, Vector3 b) { return a -= b; }
    friend constexpr Vector3 operator*(Vector3 v, float factor) { return v *= factor; }
    friend constexpr Vector3 operator*(float factor, Vector3 v) { return v *= factor; }
    /// Each part on its own, as scales combine.
    friend constexpr Vector3 operator*(Vector3 a, Vector3 b) { return {a.X * b.X, a.Y * b.Y, a.Z * b.Z}; }
    friend constexpr Vector3 operator/(Vector3 v, float divisor) { return v /= divisor; }
    /// Closer than 1e-5, so `== Vector3::Zero` is the test for "no direction".
    friend constexpr bool operator==(Vector3 a, Vector3 b) { return (a - b).SqrLength() < 1e-10f; }
};

constexpr Vector3 Vector3::Zero{0, 0, 0};
constexpr Vector3 Vector3::One{1, 1, 1};
constexpr Vector3 Vector3::Up{0, 1, 0};
constexpr Vector3 Vector3::Right{1, 0, 0};
constexpr Vector3 Vector3::Forward{0, 0, 1};

constexpr float Dot(Vector3 a, Vector3 b) { return a.X * b.X + a.Y * b.Y + a.Z * b.Z; }
constexpr Vector3 Cross(Vector3 a, Vector3 b) {
    return {a.Y * b.Z - a.Z * b.Y, a.Z * b.X - a.X * b.Z, a.X * b.Y - a.Y * b.X};
}
inline float Distance(Vector3 a, Vector3 b) { return (a - b).Length(); }
/// Along the ground: x and z.
inline float HorizontalDistance(Vector3 a, Vector3 b) { return Distance(Vector2{a.X, a.Z}, Vector2{b.X, b.Z}); }

constexpr Vector3 LerpUnclamped(Vector3 a, Vector3 b, float t) { return a + (b - a) * t; }
constexpr Vector3 Lerp(Vector3 a, Vector3 b, float t) { return LerpUnclamped(a, b, Clamp01(t)); }
/// Lands exactly on the target.
Vector3 MoveTowards(Vector3 value, Vector3 target, float maxStep);
/// Turns evenly from one direction to the other while the length blends. Opposite directions turn about some
/// perpendicular axis; a zero vector is blended linearly.
Vector3 SlerpDirection(Vector3 a, Vector3 b, float t);

/// 0..180 degrees; 0 if one of the vectors has no direction.
float Angle(Vector3 a, Vector3 b);
/// That angle, negative when the turn goes the other way about the axis.
float SignedAngle(Vector3 from, Vector3 to, Vector3 axis);
/// The vector unchanged when the normal has no direction.
Vector3 ProjectOnPlane(Vector3 v, Vector3 normal);
/// Clockwise seen from above.
Vector3 RotateAboutUp(Vector3 v, float degrees);

template <>
struct CustomValue<Vector3> {
    static const CustomOperations Operations;
};

}  // namespace engine
