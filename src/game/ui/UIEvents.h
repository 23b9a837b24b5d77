#pragma once

namespace game {

/// What the interface shows, and what others want it to show.
struct UIEvents {
    struct FullscreenStateEnter {};
    struct FullscreenStateExit {};
    struct OnInGameEnter {};
    struct OnInGameExit {};

    struct RateUsShowing {};
    struct RateUsClosing {};
    struct PromotionShowing {};  // of another game
    struct PromotionClosing {};
    struct CharacterPanelShowAsk {};
    struct CharacterPanelHideAsk {};
    struct OnNoAds {};  // somebody wanted a video, and there is none
    struct OnJoystickHide {};

    // The panels of the game
    struct OnFadeRestore {};
    struct OnFadeDisappear {
        Delegate<void()> OnComplete = {};
    };

    // Cutscenes
    struct OnCutsceneUIActivate {};
    struct OnCutsceneUIDeactivate {};
    struct OnCinematicModeEnter {};
    struct OnCinematicModeExit {
        Delegate<void()> OnComplete = {};
    };

    // The whole screen: in is dark
    struct OnFadeIn {
        Delegate<void()> OnComplete = {};
    };
    struct OnFadeOut {
        Delegate<void()> OnComplete = {};
    };
    struct OnImmediatelyFadeIn {};
    /// On the message bus.
    struct OnFadeInOut {
        Delegate<void()> OnFadeIn;
        Delegate<void()> OnFadeOut;
    };

    struct Shop {
        struct OnShow {};
    };
    struct LevelsRoadmap {
        struct OnEnterClick {};
        struct OnExitClick {};
    };
    struct OnTurretChoiceOpen {};
    struct OnTurretChoiceClose {};
};

// On the message bus

struct InGameUIStateChangedMessage {
    bool IsActive = false;
};
struct GameSettingsOpenMessage {};

}  // namespace game
