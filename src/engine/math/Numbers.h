#pragma once

// Arithmetic that gives the same results on every machine. Conversions to whole numbers saturate, and not-a-number
// becomes 0.

namespace engine {

inline constexpr float DegreesToRadians = 0.0174532925f;
inline constexpr float RadiansToDegrees = 57.2957795f;

/// Halves go to the even neighbour: the rule for stats, damage, prices and percentages unless one says otherwise.
int RoundToInt(double value);
int CeilToInt(double value);
int FloorToInt(double value);
int TruncateToInt(double value);
int64_t RoundToInt64(double value);
int64_t CeilToInt64(double value);
int64_t FloorToInt64(double value);
int64_t TruncateToInt64(double value);
/// Halves go away from zero.
double RoundAway(double value);

int AddSaturated(int a, int b);
int64_t AddSaturated(int64_t a, int64_t b);
/// The remainder 0..n-1, also for a negative i; 0 when n is below 1.
int Wrap(int i, int n);

/// Equal but for the rounding of a few operations.
bool Approximately(float a, float b);

constexpr float Clamp(float value, float low, float high) { return value < low ? low : value > high ? high : value; }
constexpr int Clamp(int value, int low, int high) { return value < low ? low : value > high ? high : value; }
constexpr float Clamp01(float value) { return Clamp(value, 0.f, 1.f); }
constexpr float LerpUnclamped(float a, float b, float t) { return a + (b - a) * t; }
constexpr float Lerp(float a, float b, float t) { return LerpUnclamped(a, b, Clamp01(t)); }
/// Lands exactly on the target.
constexpr float MoveTowards(float value, float target, float maxStep) {
    const float way = target - value;
    if ((way < 0 ? -way : way) <= maxStep) return target;
    return way < 0 ? value - maxStep : value + maxStep;
}

/// The shortest way from one angle to the other in degrees, above -180 up to 180.
float DeltaAngle(float from, float to);

}  // namespace engine
