/*
 * Plain float structs that convert implicitly from and to the engine's vectors, quaternion and
 * colour, so a record's field can be assigned in either direction without a named call. The
 * conversions copy component by component: nothing is normalised, clamped or rounded on the way.
 */
#pragma once

namespace game {

// Forms in which saved records keep geometry and colours.

struct Vector2Serializable {
    float x = 0, y = 0;
    Vector2Serializable() = default;
    Vector2Serializable(Vector2 v) : x(v.X), y(v.Y) {}
    operator Vector2() const { return {x, y}; }
    REFLECT(Vector2Serializable, x, y)
};
struct Vector3Serializable {
    float x = 0, y = 0, z = 0;
    Vector3Serializable() = default;
    Vector3Serializable(Vector3 v) : x(v.X), y(v.Y), z(v.Z) {}
    operator Vector3() const { return {x, y, z}; }
    REFLECT(Vector3Serializable, x, y, z)
};
struct QuaternionSerializable {
    // Starts as the identity rotation; four zeros would not be a rotation.
    float x = 0, y = 0, z = 0, w = 1;
    QuaternionSerializable() = default;
    QuaternionSerializable(Quaternion q) : x(q.X), y(q.Y), z(q.Z), w(q.W) {}
    operator Quaternion() const { return {x, y, z, w}; }
    REFLECT(QuaternionSerializable, x, y, z, w)
};
struct ColorSerializable {
    // Starts as opaque black, since alpha is 1.
    float r = 0, g = 0, b = 0, a = 1;
    ColorSerializable() = default;
    ColorSerializable(Color c) : r(c.R), g(c.G), b(c.B), a(c.A) {}
    operator Color() const { return {r, g, b, a}; }
    REFLECT(ColorSerializable, r, g, b, a)
};

}  // namespace game
