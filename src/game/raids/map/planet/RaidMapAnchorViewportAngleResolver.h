#pragma once

#include "game/raids/map/planet/RaidMapCorridorConfig.h"

namespace game {

/// About what the planet turns, in the coordinates of what it hangs on.
struct RaidMapPlanetAxes {
    Vector3 Horizontal = Vector3::Up;
    Vector3 Vertical = Vector3::Right;

    Quaternion Turn(RaidMapPlanetAngles angles) const {
        return AngleAxis(angles.Horizontal, Horizontal) * AngleAxis(angles.Vertical, Vertical);
    }
};

/// Finds how the planet must be turned so that a place on it comes to the middle of the picture. Searches a coarse grid
/// and then around its best point, so it knows nothing of axes, places and views but what it sees.
class RaidMapAnchorViewportAngleResolver {
public:
    /// The planet stands at rest now.
    RaidMapAnchorViewportAngleResolver(const Ref<Transform>& planet, Ref<Transform> view, float maxHorizontalAngle,
                                       Vector2 verticalRange);
    void SetVerticalRange(Vector2 range) { _verticalRange = range; }

    /// As near to the middle as the ranges allow. The fallback, if there is no anchor or it can't be brought in sight.
    RaidMapPlanetAngles Resolve(const Ref<Transform>& anchor, const RaidMapPlanetAxes& axes,
                                RaidMapPlanetAngles fallback) const;

private:
    struct Search;
    RaidMapPlanetAngles Clamp(RaidMapPlanetAngles angles) const;

    Ref<Transform> _planet;
    Ref<Transform> _view;
    Vector3 _restPosition;
    Quaternion _restRotation;
    float _maxHorizontalAngle;
    Vector2 _verticalRange;
};

}  // namespace game
