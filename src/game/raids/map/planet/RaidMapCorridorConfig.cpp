/*
 * Limits the planet's angles to a corridor: the vertical angle is clamped first, and how far that
 * has climbed then decides the reach to each side.
 */
#include "game/raids/map/planet/RaidMapCorridorConfig.h"

namespace game {

float RaidMapCorridorConfig::Widening(float restVertical, float vertical) const {
    const float top = restVertical - ClimbUpAngle;
    const float bottom = restVertical + OvershootDownAngle;
    const float begin = std::min(top + SweepZoneHeightLeft, bottom);
    const float end = std::min(top + SweepZoneHeightRight, bottom);
    if (std::abs(end - begin) < 0.001f) return vertical <= begin ? 1 : 0;
    // With the default values and a rest of 0, widening runs from -23 to -40. Halfway, at -31.5,
    // the root of 0.5 gives 0.71, so a sweep of 70 allows 4 + 66 * 0.71, about 51 degrees.
    return std::pow(Clamp01((vertical - begin) / (end - begin)), 1 / std::max(SweepDiagonalShape, 0.0001f));
}

RaidMapPlanetAngles RaidMapCorridorConfig::Clamp(float restVertical, Angles angles) const {
    const float vertical =
        engine::Clamp(angles.Vertical, restVertical - ClimbUpAngle, restVertical + OvershootDownAngle);
    const float widening = Widening(restVertical, vertical);
    const auto reach = [&](float sweep) { return ClimbHorizontalBand + (sweep - ClimbHorizontalBand) * widening; };
    return {engine::Clamp(angles.Horizontal, -reach(LeftSweepAngle), reach(RightSweepAngle)), vertical};
}

}  // namespace game
