/*
 * Lists the fields of the shared panel animations for reflection, one block after another, and
 * ends with UITweensConfig, the asset that holds them all. Only that asset is registered as a type
 * here; the blocks are values inside it. A field added to a block in the header needs its name in
 * the matching list as well, or reflection does not learn of it.
 */
#include "game/ui/toolkit/UITweensConfig.h"

namespace game {

// The names in a list are those of fields, not of types. In the last list this is easy to miss:
// ButtonLine is a ButtonBounceBlock, and InformationPanelAnimationBlock and
// InformTriggerAnimationBlock are members that carry the same names as their types.
DEFINE_REFLECTION(PanelAppearanceBlock, NoBase, AppearanceDuration, AppearanceCurve, AppearanceFromScale)
DEFINE_REFLECTION(ButtonBounceBlock, NoBase, Delay, BreathingScale, BreathingDuration, BreathingCurve)
DEFINE_REFLECTION(FlowingIconBlock, NoBase, FlowingRange, FlowingDuration, FlowingCurve)
DEFINE_REFLECTION(BounceScalerBlock, NoBase, StartScale, TargetScale, BounceDuration, BounceCurve, DebounceCurve,
                  DebounceDuration, DebounceTargetScale)
DEFINE_REFLECTION(FaderBlock, NoBase, FadeDuration, FadeCurve)
DEFINE_REFLECTION(ToolUpgradeBlock, NoBase, FadeDuration, IconInSize, IconInForce, IconInDuration, IconInRandomness,
                  IconInCurve, IconOutDuration, IconOutCurve, IconOutScaleCurve, IconOutForce, IconOutRandomness,
                  IconFinalScaleDuration, IconFinalScaleCurve, LevelCounterInScale, LevelCounterInDuration,
                  LevelCounterInCurve, LevelCounterOutDuration, LevelCounterOutCurve, DamageCounterOffset,
                  DamageCounterDuration, DamageCounterCurve, DamageFadeDelay, UpgradedDamageScale,
                  UpgradedDamageDuration, UpgradedDamageCurve, DamageChangeScaleInValue, DamageChangeScaleOutValue,
                  DamageChangeScaleInDuration, DamageChangeScaleOutDuration, DamageChangeScaleInEase,
                  DamageChangeScaleOutEase, BreakableScaleDelay, BreakableScaleDuration, BreakableScaleCurve)
DEFINE_REFLECTION(InformationPanelAnimationBlock, NoBase, ResourceAppearanceDuration)
DEFINE_REFLECTION(ScrollHelperAnimationBlock, NoBase, ScrollDuration, ScrollEaseType, ScrollShopDelayDuration,
                  ScrollWidthDuration, ScrollWidthEaseType)
DEFINE_REFLECTION(InformTriggerAnimationBlock, NoBase, ArrowAnimationMoveEase, ArrowAnimationFadeEase,
                  ArrowAnimationDuration, ArrowHeightOffset)
DEFINE_REFLECTION(UITweensConfig, NoBase, PanelAppearance, ButtonLine, FlowingIcon, BounceScaler, Fader, ToolUpgrade,
                  InformationPanelAnimationBlock, ScrollAnimationBlock, InformTriggerAnimationBlock)
REGISTER_TYPE(UITweensConfig);

}  // namespace game
