/*
 * Lists the fields of the interface settings for reflection, block by block, and then UIConfig,
 * which holds the blocks as members. The names have to match the fields in the header, so renaming
 * one there means changing it here. SquadUI is listed as a member, but the fields of its type are
 * not.
 */
#include "game/ui/toolkit/UIConfig.h"

namespace game {

DEFINE_REFLECTION(InGameConfig, NoBase, CounterScalingCoef, CounterScalingDuration, CounterScalingCurve, WarningOffset,
                  HealingTextColor)
DEFINE_REFLECTION(TutorialUIBlock, NoBase, FadeValue, FadeDuration, FadeCurve, AppearanceDuration, AppearanceCurve,
                  TextMessangerDuration, TextMessangerCurve)
DEFINE_REFLECTION(HealthBarBlock, NoBase, FadingDuration, LifeTime, FadingCurve)
DEFINE_REFLECTION(FadeBlock, NoBase, FadeDelay, FadeDuration, FadeCurve, FadeOutCurve)
DEFINE_REFLECTION(CutsceneUIBlock, NoBase, CinematicOffset, CinematicModeDuration, CinematicModeCurve)
DEFINE_REFLECTION(RequestWindowBlock, NoBase, GeneralPunchPower, UpdatePunchPower, UpdatePunchVibrato,
                  UpdatePunchElasticity, UpdateDuration, UpdateCurve, ButtonPunchPower, ButtonPunchVibrato,
                  ButtonPunchElasticity, ButtonDuration, ButtonCurve)
DEFINE_REFLECTION(UIConfig, NoBase, InGame, Tutorial, HealthBar, Fade, Cutscene, RequestWindow, SquadUI)
REGISTER_TYPE(UIConfig);

}  // namespace game
