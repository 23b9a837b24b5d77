/*
 * Turns a count and its limit into text, full look and fill, and lets the base class tween or set
 * that fill.
 */
#include "game/ui/toolkit/widgets/CardProgressBar.h"

#include "game/localization/LocalizationService.h"

namespace game {

DEFINE_REFLECTION(CardProgressBar, BaseProgressBar, _text, _fullLook, _animationSet)
REGISTER_TYPE(CardProgressBar);

void CardProgressBar::SetCardInfo(int current, int max) {
    const bool isHighest = max <= 0;
    if (_text) _text->SetText(isHighest ? Localization::Text("common.max", "Max") : Format("{0}/{1}", current, max));
    // Without a limit, `max` at 0 or below, a count of 0 is full too.
    if (_fullLook) _fullLook->SetActive(current >= max);
    const float fill = isHighest ? 1 : CalcPercent(static_cast<float>(current), static_cast<float>(max));
    // A bar that isn't active and enabled gets its fill at once.
    if (_animationSet.Duration > 0 && IsActiveAndEnabled()) {
        TweenTo(fill, _animationSet.Duration, _animationSet, true);
    } else {
        SetFill(fill);
    }
}

}  // namespace game
