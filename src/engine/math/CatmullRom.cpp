/*
 * Lays a smooth curve through the given points as a chain of short straight pieces, keeping the
 * running length at each joint. Evaluate then searches these lengths rather than the curve's own
 * parameter, which makes equal fractions equal distances.
 */
#include "engine/math/CatmullRom.h"

namespace engine {

CatmullRom::CatmullRom(const std::vector<Vector3>& points, int subdivisions) {
    if (points.empty()) return;
    subdivisions = std::max(subdivisions, 1);
    const auto last = static_cast<int>(points.size()) - 1;
    // Beyond the ends the way goes on as if mirrored there.
    const auto pointAt = [&](int i) {
        // With points 0 and 10, the one before is taken as -10 and the one after as 20.
        if (i < 0) return points[0] * 2 - points[std::min(1, last)];
        if (i > last) return points[last] * 2 - points[std::max(last - 1, 0)];
        return points[i];
    };

    _way.push_back({0, points[0]});
    for (int i = 0; i < last; ++i) {
        const Vector3 before = pointAt(i - 1), from = points[i], to = points[i + 1], after = pointAt(i + 2);
        for (int step = 1; step <= subdivisions; ++step) {
            const float t = static_cast<float>(step) / static_cast<float>(subdivisions);
            const Vector3 bend = (before * 2 - from * 5 + to * 4 - after) * t * t;
            const Vector3 twist = (from * 3 - before - to * 3 + after) * t * t * t;
            // The end of a stretch is copied, not computed, so that rounding can't move the way
            // off a given point.
            const Vector3 point = step == subdivisions ? to : from + ((to - before) * t + bend + twist) * 0.5f;
            _way.push_back({_way.back().Distance + Distance(_way.back().Point, point), point});
        }
    }
}

Vector3 CatmullRom::Evaluate(float fraction) const {
    if (_way.empty()) return Vector3::Zero;
    const float distance = fraction * Length();
    // The first stop strictly beyond the distance: the divisor below stays above zero even where
    // points coincide.
    const auto next = std::ranges::upper_bound(_way, distance, {}, &Stop::Distance);
    if (next == _way.begin()) return _way.front().Point;
    if (next == _way.end()) return _way.back().Point;
    const Stop& previous = *(next - 1);
    return Lerp(previous.Point, next->Point, (distance - previous.Distance) / (next->Distance - previous.Distance));
}

}  // namespace engine
