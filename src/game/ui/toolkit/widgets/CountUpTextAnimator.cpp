/*
 * Runs one count at a time by tweening a number and writing it to the label through the caller's
 * format.
 */
#include "game/ui/toolkit/widgets/CountUpTextAnimator.h"

namespace game {

void CountUpTextAnimator::Animate(const Ref<Label>& label, float from, float to, float duration, const Format& format,
                                  float delay) {
    if (!label || !format) return;
    Kill();
    if (duration <= 0) return label->SetText(format(to));
    // Shown before the tween starts, so the start number stands there during the delay.
    label->SetText(format(from));
    const auto show = [label, format](float value) { label->SetText(format(value)); };
    _tween =
        Tween::Value(from, to, duration, Bind(label.Get(), show)).SetDelay(delay).SetEase(Ease::OutCubic).SetUnscaled();
}

}  // namespace game
