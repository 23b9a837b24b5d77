/*
 * Shows the container and starts a timer on the bar, and writes the fill as a rounded percentage:
 * 0.456 reads 46%.
 */
#include "game/loot/StashBoxProgressView.h"

#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"

namespace game {

DEFINE_REFLECTION(StashBoxProgressView, BaseProgressBar, _container, _percentLabel)
REGISTER_TYPE(StashBoxProgressView);

void StashBoxProgressView::ShowCountdown(float duration) {
    SetActiveWithAnimation(_container);
    SetProgressionTimer(duration);
}
void StashBoxProgressView::HideCountdown() {
    SetFill(0);
    // Sets the label back as well, without counting on SetFill to report the change.
    OnFillChanged(0);
    SetInactiveWithAnimation(_container);
}
void StashBoxProgressView::OnFillChanged(float fill) {
    if (_percentLabel) _percentLabel->SetText(Format("{0}%", std::lround(fill * 100)));
}

}  // namespace game
