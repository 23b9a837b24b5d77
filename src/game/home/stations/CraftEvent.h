#pragma once

namespace game {

/// Crafting stations and their panels. The id is that of the station.
struct CraftEvent {
    struct OnActivation {
        std::string CraftId;
    };
    struct OnDeactivation {
        std::string CraftId;
    };
    /// The point in the world that the panels follow.
    struct OnUpdatePosition {
        Vector3 WorldPosition;
        std::string CraftId;
    };

    /// Anew after each skip.
    struct OnTimerInit {
        Ref<ITimer> Timer;
        std::string CraftId;
    };
    struct OnTimerSkip {
        std::string CraftId;
    };
    struct OnSkipActivate {
        std::string CraftId;
    };
    struct OnSkipDeactivate {
        std::string CraftId;
    };

    // Choosing how much to make
    struct OnSwapInit {
        Ptr<CraftData> Craft;
        std::string CraftId;
    };
    struct OnResourcesSwapApply {
        int ResourceSwap = 0;
        std::string ID;
    };

    /// What was ordered is done.
    struct OnClaim {
        bool IsNear = false;
        int Count = 0;
        std::string CraftId;
    };
    struct OnClaimClick {
        std::string ID;
        std::optional<Vector3> UiSourceWorldPosition = {};  // from where the icons fly
    };

    // On the message bus

    struct OnSliderValueChanged {
        std::string CraftId;
        int ResourceSwap = 0;
    };
    struct OnForceSliderToMinimum {
        std::string CraftId;
    };
    struct OnForceSliderMaximum {
        std::string CraftId;
        int MaxValue = 0;
    };
    struct OnResetSliderMaximum {
        std::string CraftId;
    };
    struct OnSetCraftButtonInteractable {
        std::string CraftId;
        bool IsInteractable = false;
    };
    struct OnFeatureUnlocked {};
    struct OnOpenCraftPanel {};
};

/// On the message bus, after every save of the orders: something may have become claimable.
struct CraftClaimStateChangedMessage {};

}  // namespace game
