#pragma once

namespace game {

/// How far the planet may be turned, in degrees: across about its axis, and climbing from the land where all begins up
/// to the far north, where the vertical angle is smallest. On the way up there is only a narrow band; near the top it
/// widens, to both sides.
struct RaidMapCorridorConfig {
    float ClimbUpAngle = 40;
    float ClimbHorizontalBand = 4;
    float RightSweepAngle = 70;
    float LeftSweepAngle = 70;
    // The widening begins so far below the top, and is complete at the other one's height.
    float SweepZoneHeightLeft = 17;
    float SweepZoneHeightRight = 0;
    float SweepDiagonalShape = 2;  // how round the way between the two is
    float OvershootDownAngle = 0;  // beyond where all begins

    struct Angles {
        float Horizontal = 0;
        float Vertical = 0;
    };
    /// The nearest angles that are allowed. `restVertical` is the angle at which the climb begins.
    Angles Clamp(float restVertical, Angles angles) const;
    /// The vertical angles around a rest at 0.
    Vector2 VerticalRange() const { return {-ClimbUpAngle, OvershootDownAngle}; }
    float MaxSweep() const { return std::max(RightSweepAngle, LeftSweepAngle); }

    REFLECT(RaidMapCorridorConfig, ClimbUpAngle, ClimbHorizontalBand, RightSweepAngle, LeftSweepAngle,
            SweepZoneHeightLeft, SweepZoneHeightRight, SweepDiagonalShape, OvershootDownAngle)

private:
    /// 0 in the narrow band, 1 where it is widest.
    float Widening(float restVertical, float vertical) const;
};

using RaidMapPlanetAngles = RaidMapCorridorConfig::Angles;

}  // namespace game
