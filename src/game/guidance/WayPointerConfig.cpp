/*
 * Turns the corners of a path into places for marks, and fits the delay between marks to the time
 * a whole trail may take.
 */
#include "game/guidance/WayPointerConfig.h"

namespace game {

DEFINE_REFLECTION(WayPointerConfig, NoBase, PointsDistanceOffset, PointsYOffset, MaxVisiblePathLength, PerPointDelay,
                  MaxPathRevealDuration, ShowScaleCoef, ShowInDuration, ShowInCurve, ShowOutDuration, ShowOutCurve,
                  ShowPauseDelay)
REGISTER_TYPE(WayPointerConfig);

std::vector<Vector3> WayPointerConfig::SpreadPoints(const std::vector<Vector3>& path) const {
    if (path.size() < 2) return {};
    std::vector<Vector3> points{path.front()};
    float walked = 0;
    for (size_t i = 1; i < path.size() && walked < MaxVisiblePathLength; ++i) {
        const Vector3 from = path[i - 1];
        const Vector3 corner = path[i];
        const float whole = Distance(from, corner);
        const float length = std::min(whole, MaxVisiblePathLength - walked);
        // Cuts the leg on which the limit falls: with a limit of 10 and 6 walked, a leg of 8 ends
        // halfway, at 4.
        const Vector3 to = length < whole ? Lerp(from, corner, length / whole) : corner;
        // Rounding up keeps gaps no wider than the offset: a leg of 5 with an offset of 2 gets 3
        // parts of about 1.67.
        const int parts = PointsDistanceOffset > 0 ? CeilToInt(length / PointsDistanceOffset) : 1;
        for (int part = 1; part < parts; ++part) {
            points.push_back(Lerp(from, to, static_cast<float>(part) / static_cast<float>(parts)));
        }
        points.push_back(to);
        walked += length;
    }
    return points;
}

float WayPointerConfig::RevealDelay(int pointCount) const {
    if (pointCount <= 0 || MaxPathRevealDuration <= 0) return PerPointDelay;
    // With a delay of 0.2 and a limit of 3, 30 points get 0.1 each, while 10 points keep 0.2.
    return std::min(PerPointDelay, MaxPathRevealDuration / static_cast<float>(pointCount));
}

}  // namespace game
