#pragma once

#include "engine/objects/Object.h"
#include "game/entities/character/ShakeType.h"

#include <vector>

namespace engine {
class Transform;
}

namespace game {

/// What others want of the camera, and what it tells them.
struct CameraEvents {
    struct OnFollowingCamera {};
    struct OnAttackCamera {};
    struct OnShakeAsked {
        ::game::ShakeType ShakeType;
    };
    struct OnCameraLock {};

    /// The player chooses a turret: look at its spot until released.
    struct OnTurretChoiceCameraSet {
        Ref<Transform> Target;
    };
    struct OnTurretChoiceCameraRelease {};

    // Showing a place: OnMotionStart, then one focus. The camera tells when it is there, and comes back by itself if
    // IsReversed says so, else when it is asked.
    struct OnMotionStart {};
    struct OnCameraTransformTutorialFocus {
        Ref<Transform> Target;
        bool IsReversed = false;
    };
    struct OnCameraGroupTutorialFocus {
        std::vector<Ref<Transform>> Targets;
        bool IsReversed = false;
    };
    struct OnCameraOnTarget {};
    struct AskCameraForReverse {};

    struct OnFOVIn {
        float FOV = 0;
        bool IsTemporary = false;
        float Duration = 0;
    };
    struct OnFOVOut {};
};

}  // namespace game
