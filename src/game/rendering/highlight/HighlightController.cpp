/*
 * Drives glow effects through tweens that switch the effect on, swell it and switch it off when
 * they are killed. The static functions keep no state: the caller hands in the running tween,
 * which is killed first, and stores the returned one for the next call. An instance does this for
 * one effect, and needs Initialize before HighlightAction has anything to show.
 */
#include "game/rendering/highlight/HighlightController.h"

#include "engine/drawing/HighlightEffect.h"
#include "game/rendering/highlight/HighlightTaskConfig.h"

namespace game {

namespace {

constexpr float Faint = 0.01f;

void SetActive(HighlightEffect& effect, bool isActive) {
    effect.SetHighlighted(isActive);
    effect.SetEnabled(isActive);
}

}  // namespace

void HighlightController::InitConfig(HighlightEffect& effect, const HighlightTaskConfig& config) {
    effect.SetGlowColor(config.OuterGlowObserveColor);
    effect.SetQuality(config.GlowQuality);
    effect.SetGlowWidth(config.GlowWidth);
    effect.SetBlur(config.GlowBlurMethod);
    effect.SetGlowDownsampling(config.GlowDownsampling);
    effect.SetGlowAnimationSpeed(config.GlowAnimationSpeed);
    effect.SetVisibility(config.GlowVisibility);
    effect.SetKeepNormals(true);
    effect.SetOutlineOn(false);
    effect.SetEnabled(false);
}

void HighlightController::WarmupImmediate(HighlightEffect& effect) {
    effect.SetIgnoreVisibility(true);
    // Materials that exist are kept, so a second call builds nothing.
    if (!effect.HasMaterials()) effect.BuildMaterials();
}

Tween HighlightController::PlayObserveGlow(const Ref<HighlightEffect>& effect, const Tween& current, float targetValue,
                                           float duration, float glowMultiplier, Ease ease, int loops,
                                           Color glowColor) {
    // Must come before the new glow is set up: killing runs the old tween's OnKill, which darkens
    // the effect and switches it off.
    current.Kill();
    const auto setStrength = [effect, glowMultiplier](float value) {
        effect->SetOverlay(value);
        effect->SetGlow(value * glowMultiplier);
    };
    effect->SetGlowColor(glowColor);
    effect->SetOverlayColor(glowColor);
    SetActive(*effect, true);
    setStrength(Faint);
    // An even number of loops ends back at Faint, not at 0, so OnKill takes away the rest before
    // it switches the effect off.
    return Tween::Value(Faint, targetValue, duration, Bind(effect.Get(), setStrength))
        .SetEase(ease)
        .SetLoops(loops, LoopType::Yoyo)
        .OnKill(Bind(effect.Get(), [effect, setStrength] {
            setStrength(0);
            SetActive(*effect, false);
        }));
}

Tween HighlightController::PlayObserveGlow(const Ref<HighlightEffect>& effect, const Tween& current,
                                           const HighlightTaskConfig& config) {
    return PlayObserveGlow(effect, current, config.HighlightValue, config.HighlightDuration,
                           config.OuterGlowObserveMultiplier, config.HighlightCurve, config.HighlightLoopCount,
                           config.OuterGlowObserveColor);
}

Tween HighlightController::PlayInnerGlowFlash(const Ref<HighlightEffect>& effect, const Tween& current, float intensity,
                                              float duration, Ease ease, int loops) {
    current.Kill();
    SetActive(*effect, true);
    // The tween starts from the value the getter reads, so what an earlier flash left must be gone
    // first.
    effect->SetInnerGlow(0);
    return Tween::Animate(effect, &HighlightEffect::InnerGlow, &HighlightEffect::SetInnerGlow, intensity, duration)
        .SetEase(ease)
        .SetLoops(loops, LoopType::Yoyo)
        .OnKill(Bind(effect.Get(), [effect] {
            effect->SetInnerGlow(0);
            SetActive(*effect, false);
        }));
}

void HighlightController::Initialize(Ref<HighlightEffect> effect, const HighlightTaskConfig& config) {
    _effect = std::move(effect);
    _config = Ptr<const HighlightTaskConfig>(config);
    InitConfig(*_effect, config);
}

void HighlightController::HighlightAction() {
    // The old tween goes in and the new one takes its place, so repeated calls restart the glow
    // instead of stacking.
    if (_effect) _highlightTween = PlayObserveGlow(_effect, _highlightTween, *_config);
}

}  // namespace game
