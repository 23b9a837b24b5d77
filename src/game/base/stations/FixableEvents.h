#pragma once

#include "engine/math/Vector3.h"
#include "engine/objects/Object.h"
#include "engine/time/TimeSpan.h"
#include "game/Engine.h"

namespace game {

class ResourceData;

/// Repairs and their panels.
struct FixableEvents {
    struct OnDeactivation {};
    /// The point in the world that the panel follows.
    struct OnUpdatePosition {
        Vector3 WorldPosition;
    };
    struct OnFixPayment {
        Ptr<::game::ResourceData> ResourceData;
        Vector3 RectPosition;  // from where its icon flies
    };
    struct OnProgressionComplete {};
    struct OnTimerUpgrade {
        TimeSpan Time;
    };
    struct OnInteractionZoneExit {};
};

}  // namespace game
