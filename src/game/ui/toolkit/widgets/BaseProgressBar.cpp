/*
 * Sets the fill of one image, either at once or through the single tween in `_tween`. Both timers
 * turn their durations into a start fill and leave the rest to Run. SetFill, Run and TweenTo kill
 * the running tween first, so an older change can't overwrite a newer one.
 */
#include "game/ui/toolkit/widgets/BaseProgressBar.h"

namespace game {

DEFINE_REFLECTION(BaseProgressBar, NoBase, _progress)
REGISTER_TYPE(BaseProgressBar);

void BaseProgressBar::FillUnset() {
    if (!_progress) _progress = Owner().Get<Image>();
}

void BaseProgressBar::Activate() { Owner().SetActive(true); }
void BaseProgressBar::Deactivate() { Owner().SetActive(false); }

void BaseProgressBar::SetFill(float normalized) {
    KillTween();
    _progress->SetFillAmount(normalized);
}

void BaseProgressBar::SetProgressionTimer(float duration, std::optional<float> leftDuration) {
    const float left = leftDuration.value_or(duration);
    // With 10 seconds in all and 4 left, the fill starts at 0.6 and reaches 1 in 4 seconds.
    Run(CalcFromLeft(duration, left), 1, left);
}

void BaseProgressBar::SetReversedProgressionTimer(float duration, std::optional<float> leftDuration) {
    const float left = leftDuration.value_or(duration);
    // The same 10 and 4 start at 0.4 and drain to 0.
    Run(1 - CalcFromLeft(duration, left), 0, left);
}

void BaseProgressBar::Run(float from, float to, float duration) {
    // This first fill doesn't reach OnFillChanged; only the steps of the tween below do.
    SetFill(from);
    const auto show = [this](float fill) {
        _progress->SetFillAmount(fill);
        OnFillChanged(fill);
    };
    _tween = Tween::Value(from, to, duration, Bind(this, show)).SetEase(Ease::Linear).SetUnscaled();
}

void BaseProgressBar::TweenTo(float targetFill, float duration, EaseFunction ease, bool updateIndependent) {
    KillTween();
    _tween =
        Tween::Fill(_progress, Clamp01(targetFill), duration).SetEase(std::move(ease)).SetUnscaled(updateIndependent);
}

float BaseProgressBar::CalcPercent(float current, float target) { return target <= 0 ? 1 : Clamp01(current / target); }

float BaseProgressBar::CalcFromLeft(float duration, float leftDuration) {
    // A timer without length or with nothing left counts as finished. More left than the duration
    // gives 0, not a negative fill.
    return duration <= 0 || leftDuration <= 0 ? 1 : std::max(1 - leftDuration / duration, 0.f);
}

}  // namespace game
