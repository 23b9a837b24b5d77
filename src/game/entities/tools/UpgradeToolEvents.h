#pragma once

namespace game {

/// How the tool gets its next level: the workshop, its panels, and who keeps the level.
struct UpgradeToolEvents {
    struct OnActivation {};
    struct OnDeactivation {};
    /// The point in the world that the panels follow. Who comes later asks for the last one.
    struct OnUpdatePosition {
        Vector3 WorldPosition;
    };

    // What the workshop is doing
    struct OnUpgrade {};  // it offers the next level
    /// Anew after each skip.
    struct OnTimerInit {
        Ref<ITimer> Timer;
    };
    struct OnSkipActivate {};
    struct OnSkipDeactivate {};
    /// The next level is done.
    struct OnClaim {
        bool IsNear = false;
    };
    struct OnResultShow {};

    // What the player does
    struct OnProgress {};  // she orders it
    struct OnTimerSkip {};
    struct OnClaimUpgrade {};
    struct OnResultComplete {};
    struct OnDowngrade {};  // a tester
};

}  // namespace game
