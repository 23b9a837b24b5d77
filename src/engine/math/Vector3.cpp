/*
 * Measures angles between directions and moves or turns vectors. SlerpDirection turns the measured
 * angle back into a rotation, and a normalized vector equal to zero is the sign for "no
 * direction".
 */
#include "engine/math/Vector3.h"

#include "engine/math/Quaternion.h"

namespace engine {

namespace {

// In double, since squares of small floats would lose their digits or vanish.
double ExactDot(Vector3 a, Vector3 b) {
    return static_cast<double>(a.X) * b.X + static_cast<double>(a.Y) * b.Y + static_cast<double>(a.Z) * b.Z;
}

Vector3 SomePerpendicular(Vector3 direction) {
    const Vector3 level = Cross(direction, Vector3::Up).Normalized();
    // A vertical direction has no cross product with up, but right is perpendicular to it.
    return level == Vector3::Zero ? Vector3::Right : level;
}

}  // namespace

Vector3 MoveTowards(Vector3 value, Vector3 target, float maxStep) {
    const Vector3 way = target - value;
    const float distance = way.Length();
    // The test for zero prevents a division by zero when maxStep is negative.
    return distance <= maxStep || distance == 0 ? target : value + way / distance * maxStep;
}

Vector3 SlerpDirection(Vector3 a, Vector3 b, float t) {
    const Vector3 from = a.Normalized();
    const Vector3 to = b.Normalized();
    Vector3 axis = Cross(from, to).Normalized();
    if (axis == Vector3::Zero) {
        // Without an axis the two are parallel, opposite or without direction; only opposite ones
        // go on to need an axis.
        if (Dot(from, to) >= 0) return Lerp(a, b, t);
        axis = SomePerpendicular(from);
    }
    t = Clamp01(t);
    return AngleAxis(Angle(from, to) * t, axis) * from * Lerp(a.Length(), b.Length(), t);
}

float Angle(Vector3 a, Vector3 b) {
    const double lengths = std::sqrt(ExactDot(a, a) * ExactDot(b, b));
    if (lengths < 1e-15) return 0;
    // Rounding can push the quotient just past 1, where acos gives NaN.
    return static_cast<float>(std::acos(std::clamp(ExactDot(a, b) / lengths, -1.0, 1.0)) * 180 / M_PI);
}

float SignedAngle(Vector3 from, Vector3 to, Vector3 axis) {
    const float angle = Angle(from, to);
    return Dot(axis, Cross(from, to)) < 0 ? -angle : angle;
}

Vector3 ProjectOnPlane(Vector3 v, Vector3 normal) {
    const Vector3 direction = normal.Normalized();
    return v - direction * Dot(v, direction);
}

Vector3 RotateAboutUp(Vector3 v, float degrees) { return AngleAxis(degrees, Vector3::Up) * v; }

}  // namespace engine
