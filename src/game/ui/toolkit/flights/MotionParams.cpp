/*
 * Draws the random parts of a flight, so that icons sent together don't all move alike, and fits
 * an arc's duration to its length.
 */
#include "game/ui/toolkit/flights/MotionParams.h"

namespace game {

Vector2 RadiusSpawnParams::ComputeScatterOffset() const {
    const float x = Random::Shared().Range(-Radius, Radius);
    const float y = Random::Shared().Range(-Radius, Radius);
    return {x, y};
}

PathMotionParams::Arc PathMotionParams::ComputeArc(Vector2 from, Vector2 to) const {
    const float lift = Random::Shared().Range(OffsetRange.X, OffsetRange.Y);
    const Vector2 middle = (from + to) / 2 + Vector2{0, lift};
    const float length = Distance(from, middle) + Distance(middle, to);
    // With the default values, {0, 0} to {100, 0} and a lift of 80 make two legs of 94.3: 188.7 *
    // 0.003 gives 0.57, within 0.3 to 0.8.
    return {middle, std::clamp(length * DurationPerUnit, DurationRange.X, DurationRange.Y)};
}

}  // namespace game
