#pragma once

#include "game/entities/squad/SquadsConfig.h"

// Times of the interface during play. Lengths are those of a screen 1080 high.

namespace game {

struct InGameConfig {
    float CounterScalingCoef = 0;  // added to a counter's scale when its value changes
    float CounterScalingDuration = 0;
    Ease CounterScalingCurve = Ease::Unset;
    float WarningOffset = 0;  // of enemy warnings from the screen's edge
    Color HealingTextColor = Color::Clear;
    DECLARE_REFLECTION(InGameConfig)
};

struct TutorialUIBlock {
    float FadeValue = 0;  // opacity of the dark
    float FadeDuration = 0;
    Ease FadeCurve = Ease::Unset;
    float AppearanceDuration = 0;
    Ease AppearanceCurve = Ease::Unset;
    float TextMessangerDuration = 0;  // in which the text is typed
    Ease TextMessangerCurve = Ease::Unset;
    DECLARE_REFLECTION(TutorialUIBlock)
};

struct HealthBarBlock {
    float FadingDuration = 0;
    float LifeTime = 0;
    Ease FadingCurve = Ease::Unset;
    DECLARE_REFLECTION(HealthBarBlock)
};

/// Of the whole screen, in real time.
struct FadeBlock {
    float FadeDelay = 0;  // before the picture comes back
    float FadeDuration = 0;
    Ease FadeCurve = Ease::Unset;
    Ease FadeOutCurve = Ease::Unset;
    DECLARE_REFLECTION(FadeBlock)
};

struct CutsceneUIBlock {
    float CinematicOffset = 0;  // where the black bars wait outside the screen
    float CinematicModeDuration = 0;
    Ease CinematicModeCurve = Ease::Unset;
    DECLARE_REFLECTION(CutsceneUIBlock)
};

/// The window in which resources are paid one after another: how it and its button jump.
struct RequestWindowBlock {
    float GeneralPunchPower = 0;
    float UpdatePunchPower = 0;
    int UpdatePunchVibrato = 0;
    float UpdatePunchElasticity = 0;
    float UpdateDuration = 0;
    Ease UpdateCurve = Ease::Unset;
    float ButtonPunchPower = 0;
    int ButtonPunchVibrato = 0;
    float ButtonPunchElasticity = 0;
    float ButtonDuration = 0;
    Ease ButtonCurve = Ease::Unset;
    DECLARE_REFLECTION(RequestWindowBlock)
};

class UIConfig final : public Asset {
public:
    InGameConfig InGame;
    TutorialUIBlock Tutorial;
    HealthBarBlock HealthBar;
    FadeBlock Fade;
    CutsceneUIBlock Cutscene;
    RequestWindowBlock RequestWindow;
    SquadUIConfig SquadUI;
    DECLARE_REFLECTION(UIConfig)
};

}  // namespace game
