/*
 * Moves the scale of a held button, and fades and scales buttons in and out, with values from the
 * shared configuration. Each class keeps its running tween and kills it before it starts another,
 * since two would write the same scale or alpha. Appear and Disappear both end in Play and differ
 * in their targets, their starting point and their clock.
 */
#include "game/ui/toolkit/buttons/ButtonAnimations.h"

#include "game/ui/toolkit/buttons/ButtonAnimationConfig.h"

namespace game {

REGISTER_TYPE(ButtonAnimationConfig);

void ButtonPress::PressIn() {
    _isHeld = true;
    _press.Kill(true);
    // The target is counted from the default scale and not from the current one, so quick presses
    // don't add up: with a default of 1 and a PressScale of 0.9 it is 0.9 each time.
    const ButtonPressBlock& press = _config.ButtonPress();
    _press = Tween::Scale(_button, _defaultScale * press.PressScale, press.PressDuration)
                 .SetEase(press.PressCurve)
                 .SetUnscaled();
}

void ButtonPress::PressOut() {
    // Reads and clears the flag in one step, so a second release without a new press does nothing.
    if (!std::exchange(_isHeld, false)) return;
    constexpr float ReleaseDuration = 0.1f;
    _press.Kill();
    _press = Tween::Scale(_button, _defaultScale, ReleaseDuration).SetUnscaled();
}

void ButtonPress::Stop() {
    _isHeld = false;
    _press.Kill();
    if (_button) _button->SetLocalScale(_defaultScale);
}

// The fallback reads the member _fader, as the parameter has been moved from by then. This needs
// _fader to stay declared before _scalerTransform.
ButtonAppearance::ButtonAppearance(Ref<CanvasGroup> fader, IButtonAnimationConfig& config,
                                   Ref<Transform> scalerTransform)
    : _fader(std::move(fader)),
      _scalerTransform(scalerTransform ? std::move(scalerTransform) : Ref<Transform>(_fader->Owner().Transform())),
      _config(config) {}

Tween ButtonAppearance::Appear(Callback onComplete) {
    _appearance.Kill();
    ImmediatelyDisappear();
    return Play(1, 1, std::move(onComplete)).SetUnscaled();
}

void ButtonAppearance::Disappear(Callback onComplete) {
    if (!_fader) return onComplete();
    _appearance.Kill();
    Play(0, _config.ButtonAppearance().ScaleInFromScale, std::move(onComplete));
}

void ButtonAppearance::ImmediatelyDisappear() {
    _fader->SetAlpha(0);
    _scalerTransform->SetLocalScale(Vector3::One * _config.ButtonAppearance().ScaleInFromScale);
}

Tween ButtonAppearance::Play(float alpha, float scale, Callback onComplete) {
    const ButtonAppearanceBlock& block = _config.ButtonAppearance();
    Sequence appearance = NewSequence();
    // The callback hangs on the fade alone; the scaling beside it has the same duration.
    appearance
        .Append(Tween::Fade(_fader, alpha, block.AppearanceDuration)
                    .SetEase(block.FadeInEaseType)
                    .OnComplete(std::move(onComplete)))
        .Join(Tween::Scale(_scalerTransform, scale, block.AppearanceDuration).SetEase(block.ScaleInEaseType));
    return _appearance = appearance;
}

}  // namespace game
