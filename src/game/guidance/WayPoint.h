#pragma once

#include "game/core/BasePoolObject.h"

namespace game {

/// One mark of the trail on the ground.
class WayPoint final : public Component {
public:
    void SetAt(Vector3 position);
    /// Stays as it is when the point is its own place.
    void LookAt(Vector3 point);
    Quaternion Rotation() const;
    void SetRotation(Quaternion rotation);

    /// Pops up, stays a moment and vanishes. The tween ends with that.
    Tween PlayShowAnimation();
    void KillAnimation() { _seq.Kill(true); }

    void OnDisable() override { KillAnimation(); }
    REFLECT(WayPoint)

private:
    Tween _seq;
};

class WaypointPoolData final : public BasePoolObjectData<WayPoint> {};
using WaypointsPoolObject = BasePoolObject<WayPoint>;

}  // namespace game
