#pragma once

// The small animations that panels share. Lengths are those of a screen 1080 high.

namespace game {

/// A panel fades in while it grows to its size, and goes the same way back.
struct PanelAppearanceBlock {
    float AppearanceDuration = 0;
    Ease AppearanceCurve = Ease::Unset;
    float AppearanceFromScale = 0;
    DECLARE_REFLECTION(PanelAppearanceBlock)
};

/// The breathing of a button that wants to be pressed.
struct ButtonBounceBlock {
    float Delay = 0;
    float BreathingScale = 0;
    float BreathingDuration = 0;
    Ease BreathingCurve = Ease::Unset;
    DECLARE_REFLECTION(ButtonBounceBlock)
};

struct FlowingIconBlock {
    float FlowingRange = 0;
    float FlowingDuration = 0;
    Ease FlowingCurve = Ease::Unset;
    DECLARE_REFLECTION(FlowingIconBlock)
};

/// An element jumps to the first scale and springs to the second; a debounce takes it away again.
struct BounceScalerBlock {
    float StartScale = 0;
    float TargetScale = 0;
    float BounceDuration = 0;
    Curve BounceCurve;
    Ease DebounceCurve = Ease::Unset;
    float DebounceDuration = 0;
    float DebounceTargetScale = 0;
    DECLARE_REFLECTION(BounceScalerBlock)
};

struct FaderBlock {
    float FadeDuration = 0;
    Ease FadeCurve = Ease::Unset;
    DECLARE_REFLECTION(FaderBlock)
};

/// The screen that shows an improved tool, in real time. After the fade: the icon shakes ("in") and turns into the new
/// one, while the level and the gained damage grow; it shakes on ("out"); then the damages part and the things that the
/// tool can break now pop up one by one.
struct ToolUpgradeBlock {
    float FadeDuration = 0;
    float IconInSize = 0;
    float IconInForce = 0;  // degrees
    float IconInDuration = 0;
    int IconInRandomness = 0;  // swings of the shake
    Ease IconInCurve = Ease::Unset;
    float IconOutDuration = 0;
    Ease IconOutCurve = Ease::Unset;
    Curve IconOutScaleCurve;
    float IconOutForce = 0;
    int IconOutRandomness = 0;
    float IconFinalScaleDuration = 0;
    Ease IconFinalScaleCurve = Ease::Unset;
    float LevelCounterInScale = 0;
    float LevelCounterInDuration = 0;
    Ease LevelCounterInCurve = Ease::Unset;
    float LevelCounterOutDuration = 0;
    Ease LevelCounterOutCurve = Ease::Unset;
    float DamageCounterOffset = 0;
    float DamageCounterDuration = 0;
    Ease DamageCounterCurve = Ease::Unset;
    float DamageFadeDelay = 0;
    float UpgradedDamageScale = 0;
    float UpgradedDamageDuration = 0;
    Ease UpgradedDamageCurve = Ease::Unset;
    float DamageChangeScaleInValue = 0;
    float DamageChangeScaleOutValue = 0;
    float DamageChangeScaleInDuration = 0;
    float DamageChangeScaleOutDuration = 0;
    Ease DamageChangeScaleInEase = Ease::Unset;
    Ease DamageChangeScaleOutEase = Ease::Unset;
    float BreakableScaleDelay = 0;  // from one thing to the next
    float BreakableScaleDuration = 0;
    Curve BreakableScaleCurve;
    DECLARE_REFLECTION(ToolUpgradeBlock)
};

struct InformationPanelAnimationBlock {
    float ResourceAppearanceDuration = 0;
    DECLARE_REFLECTION(InformationPanelAnimationBlock)
};

/// Scrolling a list to one of its items.
struct ScrollHelperAnimationBlock {
    Vector2 ScrollDuration;  // for no way at all, and through the whole list
    Ease ScrollEaseType = Ease::Unset;
    float ScrollShopDelayDuration = 0;
    float ScrollWidthDuration = 0;
    Ease ScrollWidthEaseType = Ease::Unset;
    DECLARE_REFLECTION(ScrollHelperAnimationBlock)
};

/// The arrow of the inform panel comes to its place from below, or from above with a negative offset.
struct InformTriggerAnimationBlock {
    Ease ArrowAnimationMoveEase = Ease::Unset;
    Ease ArrowAnimationFadeEase = Ease::Unset;
    float ArrowAnimationDuration = 0;
    float ArrowHeightOffset = 0;
    DECLARE_REFLECTION(InformTriggerAnimationBlock)
};

class UITweensConfig final : public Asset {
public:
    PanelAppearanceBlock PanelAppearance;
    ButtonBounceBlock ButtonLine;
    FlowingIconBlock FlowingIcon;
    BounceScalerBlock BounceScaler;
    FaderBlock Fader;
    ToolUpgradeBlock ToolUpgrade;
    ::game::InformationPanelAnimationBlock InformationPanelAnimationBlock;
    ScrollHelperAnimationBlock ScrollAnimationBlock;
    ::game::InformTriggerAnimationBlock InformTriggerAnimationBlock;
    DECLARE_REFLECTION(UITweensConfig)
};

}  // namespace game
