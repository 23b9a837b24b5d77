#pragma once

#include "engine/physics/Physics.h"

namespace game {

class WorldTimerHintZone;

/// On a camera: tells hint zones whether it looks at them, or stands in them.
class TimerHintZoneCameraDetector final : public Component {
public:
    void OnEnable() override;
    void OnDisable() override;

private:
    void Refresh();
    void See(const Collider& collider);

    float _totalRayLength = 100;
    float _overlapRadius = 0.3f;
    LayerMask _layers;
    float _refreshInterval = 0.1f;  // of real time

    TimerHandle _refresh;
    std::vector<Ref<WorldTimerHintZone>> _seen;
    std::vector<Ref<WorldTimerHintZone>> _seenBefore;
    std::array<RayHit, 64> _hits;
    std::array<Ref<Collider>, 64> _colliders;

public:
    DECLARE_REFLECTION(TimerHintZoneCameraDetector)
};

}  // namespace game
