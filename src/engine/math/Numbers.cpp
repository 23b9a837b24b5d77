/*
 * Rounds doubles to whole numbers, adds with saturation, and wraps and compares values. The
 * conversions round while still in doubles and leave the range check and the cast to Saturated.
 */
#include "engine/math/Numbers.h"

namespace engine {

namespace {

template <class Int>
Int Saturated(double value) {
    // The largest 64-bit number isn't a double, but the power of two above it is.
    constexpr double Limit = -static_cast<double>(std::numeric_limits<Int>::min());
    // Must come first: not-a-number fails both comparisons below and would reach the cast, which
    // is undefined for values that don't fit.
    if (std::isnan(value)) return 0;
    if (value >= Limit) return std::numeric_limits<Int>::max();
    if (value < -Limit) return std::numeric_limits<Int>::min();
    return static_cast<Int>(value);
}

}  // namespace

int RoundToInt(double value) { return Saturated<int>(std::nearbyint(value)); }
int CeilToInt(double value) { return Saturated<int>(std::ceil(value)); }
int FloorToInt(double value) { return Saturated<int>(std::floor(value)); }
int TruncateToInt(double value) { return Saturated<int>(std::trunc(value)); }
int64_t RoundToInt64(double value) { return Saturated<int64_t>(std::nearbyint(value)); }
int64_t CeilToInt64(double value) { return Saturated<int64_t>(std::ceil(value)); }
int64_t FloorToInt64(double value) { return Saturated<int64_t>(std::floor(value)); }
int64_t TruncateToInt64(double value) { return Saturated<int64_t>(std::trunc(value)); }
double RoundAway(double value) { return std::round(value); }

int AddSaturated(int a, int b) {
    int sum = 0;
    if (!__builtin_add_overflow(a, b, &sum)) return sum;
    // Only two numbers of the same sign can overflow, so the sign of a tells which end was passed.
    return a > 0 ? std::numeric_limits<int>::max() : std::numeric_limits<int>::min();
}

int64_t AddSaturated(int64_t a, int64_t b) {
    int64_t sum = 0;
    if (!__builtin_add_overflow(a, b, &sum)) return sum;
    return a > 0 ? std::numeric_limits<int64_t>::max() : std::numeric_limits<int64_t>::min();
}

int Wrap(int i, int n) {
    if (n < 1) return 0;
    const int remainder = i % n;
    // % takes the sign of i: -1 % 5 is -1, which becomes 4.
    return remainder < 0 ? remainder + n : remainder;
}

bool Approximately(float a, float b) {
    const float largest = std::max(std::abs(a), std::abs(b));
    // The second bound keeps the limit above 0; without it two zeros would fail the strict
    // comparison.
    return std::abs(a - b) < std::max(1e-6f * largest, 8 * std::numeric_limits<float>::denorm_min());
}

float DeltaAngle(float from, float to) {
    const float way = std::remainder(to - from, 360.f);
    // The remainder can be either -180 or 180 for a half turn. From 350 to 10, -340 becomes 20.
    return way == -180 ? 180 : way;
}

}  // namespace engine
