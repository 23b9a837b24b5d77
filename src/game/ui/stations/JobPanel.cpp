/*
 * Drives a progression panel and its skip buttons through one job. ShowTimer and ShowDone set the
 * state of the job, SetNear says whether the panel may be open, and Show brings the widgets in
 * line with both. A job without a timer counts as done. While the component is disabled Show does
 * nothing, and OnEnable catches up if she is near.
 */
#include "game/ui/stations/JobPanel.h"

#include "game/economy/timers/ITimer.h"
#include "game/localization/LocalizationService.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/ui/skips/InstantSkips.h"
#include "game/ui/skips/TimerSkipButtons.h"
#include "game/ui/toolkit/widgets/RectHelper.h"

namespace game {

DEFINE_REFLECTION(JobPanel, NoBase, _video, _gems)
REGISTER_TYPE(JobPanel);

ProgressionPanelView& JobPanel::Panel() { return *Owner().Get<ProgressionPanelView>(); }

Ref<RectTransform> JobPanel::ClaimInReach() {
    const bool isInReach = IsActiveAndEnabled() && _isNear && !_timer;
    return isInReach ? Panel().ClaimButton() : Ref<RectTransform>();
}

void JobPanel::SetClaimCount(int count) {
    const auto text = [count] {
        return Localization::Text("common.claim_count", "Claim {0}", RectHelper::ConvertToPriceFormat(count));
    };
    _claimCount = New<MadeTextSetter>(Bind(this, text));
    SetClaimText(_claimCount);
}

void JobPanel::OnWake() {
    Panel().OnClaim.Add(Bind(this, [this] { OnClaim(); }));
    _video->Subscribe(Bind(this, [this] { OnSkip(); }));
}

void JobPanel::OnEnable() {
    _isOpen = false;
    Panel().CollapseImmediate();
    if (_isNear) Show();
}

void JobPanel::ShowTimer(const Ptr<ITimer>& timer, int freeSkipSeconds) {
    // Without this a countdown that follows a finished job would not expand the panel while she
    // stands beside it.
    if (!_timer) _isOpen = false;  // it may still look done
    _timer = timer;
    _freeSkipSeconds = freeSkipSeconds;
    // Otherwise the ticks of an earlier timer would go on calling ShowSkips.
    _countdown.Clear();
    _countdown.Add(timer->OnTick, Bind<&JobPanel::ShowSkips>(this));
    Panel().HideClaimButton();
    Panel().ResetBackground();
    Show();
}

void JobPanel::ShowDone() {
    _timer = nullptr;
    _countdown.Clear();
    Panel().SetCompleted();
    Show();
}

void JobPanel::SetNear(bool isNear) {
    if (std::exchange(_isNear, isNear) != isNear) Show();
}

void JobPanel::Show() {
    if (!IsActiveAndEnabled()) return;
    // Keeps the new state and yields the old one, so Expand plays only on the way from folded to
    // open.
    const bool wasOpen = std::exchange(_isOpen, _isNear);
    if (!_isNear) return Panel().Collapse();
    if (!wasOpen) Panel().Expand();
    if (!_timer) return;
    Panel().SetTimer(_timer);
    const auto instant = Owner().Get<InstantSkips>();
    const bool isInstant = instant && instant->Offer(_timer);
    _video->Owner().SetActive(!isInstant);
    if (isInstant) return _gems->Deactivate();
    _gems->ActivateAndInitialize(_timer, _freeSkipSeconds);
    ShowSkips();
}

void JobPanel::ShowSkips() {
    // The timer ticks on while she is away, but the video button is only brought up to date while
    // she is near.
    if (_timer && _isNear) _video->Initialize(_timer->TimeInSeconds(), _freeSkipSeconds);
}

}  // namespace game
