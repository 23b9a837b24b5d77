/*
 * Plays panel changes as tweens, with one tween field per helper that is killed before the next
 * change starts. PanelAppearance sets a start state and leaves fade and scale to Play;
 * PanelContentFader also switches its object and input; PanelWidthAnimator changes only the width.
 * Ways out start from the current state, so they can interrupt a way in without a jump.
 */
#include "game/ui/toolkit/widgets/PanelTransitions.h"

#include "game/config/GameConfig.h"
#include "game/ui/toolkit/UITweensConfig.h"

namespace game {

void PanelAppearance::Appear(Callback onComplete) {
    const PanelAppearanceBlock& block = GameConfig::Instance->UITweens->PanelAppearance;
    _fader->SetAlpha(0);
    _rect->SetLocalScale(Vector3::One * block.AppearanceFromScale);
    Play(1, 1, block.AppearanceDuration, block.AppearanceCurve, std::move(onComplete));
}

void PanelAppearance::Appear(float scale, float duration, EaseFunction curve, bool isScale) {
    _fader->SetAlpha(0);
    if (isScale) _rect->SetLocalScale(Vector3::One * scale);
    // No scale means that Play leaves the scale untouched, not that it goes to 1.
    Play(1, isScale ? std::optional(1.f) : std::nullopt, duration, std::move(curve), {});
}

void PanelAppearance::Disappear(bool isScale, Callback onComplete) {
    // Duration, curve and end scale come from the configuration, even if the panel appeared with
    // values of its own.
    const PanelAppearanceBlock& block = GameConfig::Instance->UITweens->PanelAppearance;
    Play(0, isScale ? std::optional(block.AppearanceFromScale) : std::nullopt, block.AppearanceDuration,
         block.AppearanceCurve, std::move(onComplete));
}

void PanelAppearance::Play(float alpha, std::optional<float> scale, float duration, EaseFunction curve,
                           Callback onComplete) {
    _appearance.Kill();
    Sequence appearance = NewSequence();
    // The callback hangs on the fade because that part is always there, while the scale is
    // optional. Both take equally long.
    appearance.Append(Tween::Fade(_fader, alpha, duration).SetEase(curve).OnComplete(std::move(onComplete)));
    if (scale) appearance.Join(Tween::Scale(_rect, *scale, duration).SetEase(curve));
    appearance.SetUnscaled();
    _appearance = appearance;
}

void PanelContentFader::FadeIn() {
    if (!_group) return;
    // Transparent before it is switched on, so the content can't flash up at its old alpha.
    _group->SetAlpha(0);
    _group->Owner().SetActive(true);
    _group->SetInteractable(true);
    _group->SetBlocksRaycasts(true);
    Fade(1, {});
}

void PanelContentFader::FadeOut(Callback onComplete) {
    if (!_group) return;
    // Input ends now, not with the fade, so a panel that is on its way out can't be tapped.
    _group->SetInteractable(false);
    _group->SetBlocksRaycasts(false);
    // The group is switched off before the callback runs. A FadeIn in the meantime kills this
    // tween, so the object stays on.
    Fade(0, Bind(_group.Get(), [group = _group, onComplete] {
             group->Owner().SetActive(false);
             onComplete();
         }));
}

void PanelContentFader::Fade(float alpha, Callback onComplete) {
    _tween.Kill();
    _tween = _fadeAnim.ApplyTo(Tween::Fade(_group, alpha, _fadeAnim.Duration)).OnComplete(std::move(onComplete));
}

void PanelContentFader::HideImmediate() {
    _tween.Kill();
    // Alpha and input flags stay as they are; FadeIn sets them anew.
    if (_group) _group->Owner().SetActive(false);
}

void PanelWidthAnimator::Resize(float width, const AnimationSet& animation, Callback onComplete) {
    _tween.Kill();
    const auto read = [](const RectTransform& rect) { return rect.SizeDelta().X; };
    // The height is read again in each step, so a change of height during the tween is kept.
    const auto write = [](RectTransform& rect, float x) { rect.SetSizeDelta({x, rect.SizeDelta().Y}); };
    _tween = animation.ApplyTo(Tween::Animate(_main, read, write, width, animation.Duration))
                 .OnComplete(std::move(onComplete));
}

void PanelWidthAnimator::CollapseImmediate() {
    // A resize that still runs would otherwise overwrite the collapsed width in its next step.
    _tween.Kill();
    _main->SetSizeDelta({_collapsedWidth, _main->SizeDelta().Y});
}

}  // namespace game
