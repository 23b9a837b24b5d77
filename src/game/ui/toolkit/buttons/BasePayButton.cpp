/*
 * Turns presses into attempts to pay and can repeat a failed attempt later. PayLater remembers the
 * sale number; ForgetFailedPresses raises it, so that callbacks taken earlier no longer match and
 * do nothing.
 */
#include "game/ui/toolkit/buttons/BasePayButton.h"

namespace game {

DEFINE_REFLECTION(BasePayButton, BaseButton)

void BasePayButton::OnSubscribe() {
    Subscribe(Bind<&BasePayButton::OnPressEvent>(this));
    OnSubscribeMore();
}
void BasePayButton::OnUnsubscribe() {
    OnUnsubscribeMore();
    BaseButton::UnsubscribeAll();
}
void BasePayButton::UnsubscribeAll() {
    BaseButton::UnsubscribeAll();
    OnSucceeded.Clear();
    OnFailed.Clear();
}

void BasePayButton::Rest() {
    constexpr double SecondsToSeeIt = 0.8;
    _restsUntil = Clock::Now(ClockKind::Unscaled) + SecondsToSeeIt;
}
bool BasePayButton::IsResting() {
    if (Clock::Now(ClockKind::Unscaled) >= _restsUntil) return false;
    // Asking prolongs the pause: rested at 10.0 it ends at 10.8, but a press at 10.5 moves the end
    // to 11.3.
    Rest();
    return true;
}

Callback BasePayButton::PayLater() {
    return Bind(this, [this, sale = _sale] {
        if (sale != _sale) return;
        // Raising the number makes the other callbacks of this sale stale, so three failed presses
        // still lead to one payment. PayWhenShown must get the number as it is after this.
        ForgetFailedPresses();
        PayWhenShown(_sale).Forget();
    });
}
Task<> BasePayButton::PayWhenShown(int sale) {
    do {
        co_await NextFrame();  // whoever heard of the failure is done by then
    } while (!IsActiveAndEnabled());
    if (sale == _sale) OnPressEvent();
}

}  // namespace game
