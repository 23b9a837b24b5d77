#pragma once

namespace game {

/// The tool workshop and its panels.
struct UpgradeToolEvents {
    struct OnActivation {};
    struct OnDeactivation {};
    /// The point in the world that the panels follow. Who comes later asks for the last one.
    struct OnUpdatePosition {
        Vector3 WorldPosition;
    };

    // What the workshop is doing
    struct OnUpgradeEnter {};
    struct OnUpgrade {};
    struct OnProgress {};
    struct OnBlendProgress {};
    struct OnBlendComplete {};
    struct OnClaimEnter {};
    struct OnClaim {};
    struct OnComplete {};
    struct OnProgressRestore {};
    struct OnClaimRestore {};
    struct OnResultShow {};
    struct OnResultComplete {};

    // What the player does
    struct OnEnterWithEnoughResources {};
    struct OnEarlyUpgradeApplyClick {};
    struct OnUpgradeApplyClick {};
    struct OnClaimUpgrade {};

    // The level has changed
    struct OnToolUpgraded {};
    struct OnDowngrade {};

    struct OnTimerInit {
        Ref<ITimer> Timer;
        float Duration = 0;
    };
    /// After loading, or after a part was skipped.
    struct OnTimerRestoredInit {
        Ref<ITimer> Timer;
        float Duration = 0;
        float LeftDuration = 0;
    };
    struct OnTimerUpgrade {
        TimeSpan Time;
    };
    struct OnTimerSkip {};
    struct OnSkipActivate {};
    struct OnSkipDeactivate {};
};

}  // namespace game
