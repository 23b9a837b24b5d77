#pragma once

namespace game {

/// The trail of marks on the ground that leads to the present task. They show up one after the other, and each vanishes
/// again after a while.
class WayPointerConfig final : public Asset {
public:
    float PointsDistanceOffset = 0;  // between two marks
    float PointsYOffset = 0;         // above the ground
    float MaxVisiblePathLength = 0;
    float PerPointDelay = 0;          // from one mark to the next
    float MaxPathRevealDuration = 0;  // of a whole trail, which shortens the delay; 0 for no limit
    float ShowScaleCoef = 0;
    float ShowInDuration = 0;
    Ease ShowInCurve = Ease::Unset;
    float ShowOutDuration = 0;
    Ease ShowOutCurve = Ease::Unset;
    float ShowPauseDelay = 0;  // at full size

    /// Start, end and corners of the path with evenly spread points between them, as far as the trail reaches. Nothing
    /// for less than two points.
    std::vector<Vector3> SpreadPoints(const std::vector<Vector3>& path) const;
    float RevealDelay(int pointCount) const;

    DECLARE_REFLECTION(WayPointerConfig)
};

}  // namespace game
