#pragma once

#include "game/entities/character/ShakeType.h"

namespace game {

/// What others want of the camera, and what it tells them.
struct CameraEvents {
    struct OnFollowingCamera {};
    struct OnAttackCamera {};
    struct OnShakeAsked {
        ::game::ShakeType ShakeType;
    };

    /// The player chooses a turret: look at its spot until released.
    struct OnTurretChoiceCameraSet {
        Ref<Transform> Target;
    };
    struct OnTurretChoiceCameraRelease {};

    /// The player is shown something: the camera flies there, stays a moment, and comes back by itself. One thing after
    /// the other: who asks while it is away waits for his turn, and is passed over when he is gone by then. Both calls
    /// come in any case, also when there is nothing left to see.
    struct OnShowAsked {
        std::vector<Ref<Transform>> Places;  // several: along all of them; with a VirtualCamera: through it
        float Stay = 0;                      // seconds more than usual, at the last one
        float Pace = 1;                      // times as fast as usual, there and back
        bool CanWait = true;                 // a press on the display can't: it does nothing while something is shown
        bool HideHud = false;                // a picture to enjoy: nothing else lies over it, as in films
        Delegate<void()> WhenThere = {};
        Delegate<void()> WhenBack = {};
    };

    /// These places are being shown, and what would hide them makes way; none: she sees the hero again.
    struct OnShowing {
        std::vector<Ref<Transform>> Places;
    };

    struct OnFOVIn {
        float FOV = 0;
        bool IsTemporary = false;
        float Duration = 0;
    };
    struct OnFOVOut {};
};

}  // namespace game
