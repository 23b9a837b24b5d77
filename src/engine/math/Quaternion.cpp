/*
 * Makes rotations from angles, axes and directions, turns them back into angles, and blends
 * between them. Results built from sums, in FromAxes, Blend and the shortest turn, are normalized
 * before they leave. A quaternion and its negative are the same rotation, so Angle, Slerp and Lerp
 * look at the sign of the dot product to find the shorter way. RotateTowards rests on Angle and
 * Slerp.
 */
#include "engine/math/Quaternion.h"

namespace engine {

namespace {

constexpr double Radian = 180 / M_PI;

/// [0, 360), also after the rounding to a float.
float PositiveDegrees(double radians) {
    const double degrees = radians * Radian;
    const float positive = static_cast<float>(degrees < 0 ? degrees + 360 : degrees);
    // A tiny negative angle plus 360 can round up to 360 as a float; that becomes 0.
    return positive < 360 ? positive : 0;
}

Quaternion ShortestTurnFromForward(Vector3 direction) {
    const auto [x, y, z] = direction;
    // 1 + z, written so that it doesn't vanish in rounding for directions that are nearly backwards.
    const float w = z < 0 ? (x * x + y * y) / (1 - z) : 1 + z;
    const Quaternion turn{-y, x, 0, w};
    // The direction must have length 1. Straight backwards all four parts vanish and no axis is
    // shortest, so it takes a half turn about up.
    return Dot(turn, turn) < 1e-20f ? Quaternion{0, 1, 0, 0} : turn.Normalized();
}

/// The rotation that turns the world's axes into these three.
Quaternion FromAxes(Vector3 right, Vector3 up, Vector3 forward) {
    // Each case is the quaternion times one of its parts; the largest part loses least in rounding.
    const float w = 1 + right.X + up.Y + forward.Z;
    const float x = 1 + right.X - up.Y - forward.Z;
    const float y = 1 - right.X + up.Y - forward.Z;
    const float z = 1 - right.X - up.Y + forward.Z;
    const float largest = std::max({w, x, y, z});
    Quaternion turn;
    if (largest == w) {
        turn = {up.Z - forward.Y, forward.X - right.Z, right.Y - up.X, w};
    } else if (largest == x) {
        turn = {x, right.Y + up.X, forward.X + right.Z, up.Z - forward.Y};
    } else if (largest == y) {
        turn = {right.Y + up.X, y, up.Z + forward.Y, forward.X - right.Z};
    } else {
        turn = {forward.X + right.Z, up.Z + forward.Y, z, right.Y - up.X};
    }
    return turn.Normalized();
}

Quaternion Blend(const Quaternion& p, float ofP, const Quaternion& q, float ofQ) {
    return Quaternion{p.X * ofP + q.X * ofQ, p.Y * ofP + q.Y * ofQ, p.Z * ofP + q.Z * ofQ, p.W * ofP + q.W * ofQ}
        .Normalized();
}

}  // namespace

Quaternion Quaternion::Normalized() const {
    const float length = std::sqrt(Dot(*this, *this));
    return length > 0 ? Quaternion{X / length, Y / length, Z / length, W / length} : Identity;
}

Vector3 Quaternion::EulerAngles() const {
    // Doubles throughout: near a pitch of 90 degrees the cosine below is a small difference of large numbers.
    double x = X, y = Y, z = Z, w = W;
    const double length = std::sqrt(x * x + y * y + z * z + w * w);
    if (length == 0) return Vector3::Zero;
    x /= length, y /= length, z /= length, w /= length;

    const double sinPitch = 2 * (w * x - y * z);
    const double rollSin = 2 * (x * y + w * z);
    const double rollCos = 1 - 2 * (x * x + z * z);
    // Never negative, so the pitch stays within 90 degrees of level: 30 down from 0 comes out as
    // 330.
    const double cosPitch = std::hypot(rollSin, rollCos);
    const float pitch = PositiveDegrees(std::atan2(sinPitch, cosPitch));
    // Looking straight up or down, yaw and roll turn about the same axis: all of it counts as yaw.
    if (cosPitch < 1e-5) return {pitch, PositiveDegrees(std::atan2(2 * (w * y - x * z), 1 - 2 * (y * y + z * z))), 0};
    return {pitch, PositiveDegrees(std::atan2(2 * (x * z + w * y), 1 - 2 * (x * x + y * y))),
            PositiveDegrees(std::atan2(rollSin, rollCos))};
}

float Quaternion::Yaw() const { return EulerAngles().Y; }

Quaternion AngleAxis(float degrees, Vector3 axis) {
    const Vector3 direction = axis.Normalized();
    if (direction == Vector3::Zero) return Quaternion::Identity;
    // Quaternions hold the sine and cosine of half the angle: 90 degrees about up gives Y and W of
    // about 0.707.
    const double half = degrees / Radian / 2;
    const float sine = static_cast<float>(std::sin(half));
    return {direction.X * sine, direction.Y * sine, direction.Z * sine, static_cast<float>(std::cos(half))};
}

Quaternion Euler(float x, float y, float z) {
    return AngleAxis(y, Vector3::Up) * AngleAxis(x, Vector3::Right) * AngleAxis(z, Vector3::Forward);
}

Quaternion LookRotation(Vector3 forward, Vector3 up) {
    const Vector3 direction = forward.Normalized();
    if (direction == Vector3::Zero) return Quaternion::Identity;
    // Zero when up is zero or parallel to the direction, which leaves the roll open.
    const Vector3 right = Cross(up.Normalized(), direction).Normalized();
    if (right == Vector3::Zero) return ShortestTurnFromForward(direction);
    // The given up needn't be at right angles to the direction, so it is computed anew from the
    // other two axes.
    return FromAxes(right, Cross(direction, right), direction);
}

float Angle(const Quaternion& p, const Quaternion& q) {
    // Rounding can push the dot product above 1, where acos has no result.
    const float likeness = std::min(std::abs(Dot(p, q)), 1.f);
    // Turns below about 0.16 degrees count as 0.
    return likeness > 0.999999f ? 0 : static_cast<float>(2 * std::acos(static_cast<double>(likeness)) * Radian);
}

Quaternion Slerp(const Quaternion& p, const Quaternion& q, float t) {
    t = Clamp01(t);
    const float cosine = Dot(p, q);
    const double angle = std::acos(static_cast<double>(std::min(std::abs(cosine), 1.f)));
    const double sine = std::sin(angle);
    // Nearly equal rotations would divide by almost 0; there the straight blend hardly differs.
    if (sine < 1e-3) return Lerp(p, q, t);
    const float ofQ = static_cast<float>(std::sin(angle * t) / sine);
    // A negative dot product means q lies on the far side, so its weight is negated to go the
    // shorter way.
    return Blend(p, static_cast<float>(std::sin(angle * (1 - t)) / sine), q, cosine < 0 ? -ofQ : ofQ);
}

Quaternion Lerp(const Quaternion& p, const Quaternion& q, float t) {
    t = Clamp01(t);
    return Blend(p, 1 - t, q, Dot(p, q) < 0 ? -t : t);
}

Quaternion RotateTowards(const Quaternion& from, const Quaternion& to, float maxDegrees) {
    const float angle = Angle(from, to);
    // An angle of 0 would be a divisor, so it lands on the target at once. With 90 degrees to go
    // and a step of 30, t is 1/3.
    return angle == 0 ? to : Slerp(from, to, std::min(1.f, maxDegrees / angle));
}

}  // namespace engine
