/*
 * Draws repeatable random numbers from a single 64-bit state. Next advances it once per call, and
 * the public draws are built on Next. A second source, Seeds, supplies fresh seeds, among them the
 * one Shared starts with.
 */
#include "engine/math/Random.h"

#include <random>

namespace engine {

Random& Random::Shared() {
    static Random shared(FreshSeed());
    return shared;
}

uint64_t Random::FreshSeed() { return Seeds().Next(); }

void Random::Repeat(uint64_t seed) {
    // Set before FreshSeed below, which draws from it.
    Seeds().Seed(seed);
    Shared().Seed(FreshSeed());
}

Random& Random::Seeds() {
    static Random seeds([] {
        std::random_device device;
        const uint64_t high = device();
        return high << 32 | device();
    }());
    return seeds;
}

/// SplitMix64: neighbouring seeds, such as frame numbers, give unrelated draws.
uint64_t Random::Next() {
    uint64_t z = _state += 0x9E3779B97F4A7C15;
    z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
    z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
    return z ^ (z >> 31);
}

float Random::Range(float a, float b) {
    constexpr uint64_t Last = (uint64_t{1} << 53) - 1;
    // In doubles, so that the result never leaves the range by rounding.
    const double share = static_cast<double>(Next() >> 11) / static_cast<double>(Last);
    return static_cast<float>(a + (static_cast<double>(b) - a) * share);
}

int Random::Range(int a, int b) {
    // Drawn before the check, so an empty range uses up a draw too and later draws don't shift.
    const uint64_t draw = Next();
    if (b <= a) return a;
    const uint64_t count = static_cast<uint64_t>(static_cast<int64_t>(b) - a);
    // Scales the upper 32 bits to the count: for 1 to 7, a draw half way up gives 6 / 2 = 3, so 4.
    return static_cast<int>(a + static_cast<int64_t>((draw >> 32) * count >> 32));
}

Vector3 Random::InsideSphere() {
    for (;;) {
        Vector3 point;
        point.X = Range(-1.f, 1.f);
        point.Y = Range(-1.f, 1.f);
        point.Z = Range(-1.f, 1.f);
        // Points in the cube's corners are thrown away, which keeps the rest even; the number of
        // draws therefore varies.
        if (point.SqrLength() <= 1) return point;
    }
}

Vector2 Random::InsideCircle() {
    for (;;) {
        Vector2 point;
        point.X = Range(-1.f, 1.f);
        point.Y = Range(-1.f, 1.f);
        if (point.SqrLength() <= 1) return point;
    }
}

}  // namespace engine
