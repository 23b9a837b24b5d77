/*
 * Shows a card count as text, as a full look and as the fill of a bar.
 */
#include "game/entities/squad/CardProgressBar.h"

namespace game {

DEFINE_REFLECTION(CardProgressBar, BaseProgressBar, _text, _fullLook, _animationSet)
REGISTER_TYPE(CardProgressBar);

void CardProgressBar::SetCardInfo(int current, int max) {
    if (_text) _text->SetText(Format("{0}/{1}", current, max));
    if (_fullLook) _fullLook->SetActive(current >= max);
    const float fill = CalcPercent(static_cast<float>(current), static_cast<float>(max));
    // A bar that is disabled, or has no duration, jumps to its fill instead of moving there.
    if (_animationSet.Duration > 0 && IsActiveAndEnabled()) {
        TweenTo(fill, _animationSet.Duration, _animationSet, true);
    } else {
        SetFill(fill);
    }
}

}  // namespace game
