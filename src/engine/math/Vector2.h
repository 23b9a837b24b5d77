/*
 * Provides arithmetic on a plane, in floats with Vector2 and in whole numbers with Vector2Int.
 * Vector2 keeps its sums in the compound operators, and most of its binary ones call them on their
 * own copy of an operand. The two types compare differently: floats with a tolerance, integers
 * exactly. Passing from integers to floats takes an explicit cast.
 */
#pragma once

#include "engine/data/CustomValue.h"
#include "engine/math/Numbers.h"

namespace engine {

struct Vector2 {
    float X = 0;
    float Y = 0;

    // Only declared here, because the struct is incomplete until its closing brace and can't yet
    // hold a constexpr value of itself. The values follow below it.
    static const Vector2 Zero;
    static const Vector2 One;
    static const Vector2 Up;
    static const Vector2 Right;

    constexpr float SqrLength() const { return X * X + Y * Y; }
    float Length() const { return std::sqrt(SqrLength()); }
    /// Zero when the length is 1e-5 or less.
    Vector2 Normalized() const {
        const float length = Length();
        return length > 1e-5f ? *this / length : Zero;
    }

    constexpr Vector2& operator+=(Vector2 v) { return *this = {X + v.X, Y + v.Y}; }
    constexpr Vector2& operator-=(Vector2 v) { return *this = {X - v.X, Y - v.Y}; }
    constexpr Vector2& operator*=(float factor) { return *this = {X * factor, Y * factor}; }
    // A zero divisor gives infinities or NaN, which is why Normalized tests the length first.
    constexpr Vector2& operator/=(float divisor) { return *this = {X / divisor, Y / divisor}; }

    friend constexpr Vector2 operator-(Vector2 v) { return {-v.X, -v.Y}; }
    friend constexpr Vector2 operator+(Vector2 a, Vector2 b) { return a += b; }
    friend constexpr Vector2 operator-(Vector2 a, Vector2 b) { return a -= b; }
    friend constexpr Vector2 operator*(Vector2 v, float factor) { return v *= factor; }
    friend constexpr Vector2 operator*(float factor, Vector2 v) { return v *= factor; }
    /// Each part on its own.
    friend constexpr Vector2 operator*(Vector2 a, Vector2 b) { return {a.X * b.X, a.Y * b.Y}; }
    friend constexpr Vector2 operator/(Vector2 v, float divisor) { return v /= divisor; }
    /// Closer than 1e-5.
    friend constexpr bool operator==(Vector2 a, Vector2 b) { return (a - b).SqrLength() < 1e-10f; }
};

constexpr Vector2 Vector2::Zero{0, 0};
constexpr Vector2 Vector2::One{1, 1};
constexpr Vector2 Vector2::Up{0, 1};
constexpr Vector2 Vector2::Right{1, 0};

constexpr float Dot(Vector2 a, Vector2 b) { return a.X * b.X + a.Y * b.Y; }
inline float Distance(Vector2 a, Vector2 b) { return (a - b).Length(); }
// A t outside 0..1 goes on past the ends: from 0 to 10, t = 1.5 gives 15. At t = 1 rounding may
// leave the result slightly off b.
constexpr Vector2 LerpUnclamped(Vector2 a, Vector2 b, float t) { return a + (b - a) * t; }
constexpr Vector2 Lerp(Vector2 a, Vector2 b, float t) { return LerpUnclamped(a, b, Clamp01(t)); }
/// Lands exactly on the target.
Vector2 MoveTowards(Vector2 value, Vector2 target, float maxStep);
/// 0..180 degrees; 0 if one of the vectors has no direction.
float Angle(Vector2 a, Vector2 b);

/// Pixels, grid cells.
struct Vector2Int {
    int X = 0;
    int Y = 0;

    static const Vector2Int Zero;
    static const Vector2Int One;
    static const Vector2Int Up;
    static const Vector2Int Right;

    // Floats hold whole numbers exactly only up to 2^24, so larger coordinates may be rounded.
    constexpr explicit operator Vector2() const { return {static_cast<float>(X), static_cast<float>(Y)}; }

    friend constexpr Vector2Int operator+(Vector2Int a, Vector2Int b) { return {a.X + b.X, a.Y + b.Y}; }
    friend constexpr Vector2Int operator-(Vector2Int a, Vector2Int b) { return {a.X - b.X, a.Y - b.Y}; }
    friend constexpr Vector2Int operator*(Vector2Int v, int factor) { return {v.X * factor, v.Y * factor}; }
    friend constexpr bool operator==(Vector2Int a, Vector2Int b) = default;
};

constexpr Vector2Int Vector2Int::Zero{0, 0};
constexpr Vector2Int Vector2Int::One{1, 1};
constexpr Vector2Int Vector2Int::Up{0, 1};
constexpr Vector2Int Vector2Int::Right{1, 0};

template <>
struct CustomValue<Vector2> {
    static const CustomOperations Operations;
};
template <>
struct CustomValue<Vector2Int> {
    static const CustomOperations Operations;
};

}  // namespace engine
