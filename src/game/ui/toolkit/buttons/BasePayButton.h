#pragma once

#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

/// A press tries to pay, in gems, draw tokens or by watching an advert (PayButtons.h). The panel that sells listens to
/// how it went. While the button is switched off it loses what was subscribed to its presses, but not these listeners.
class BasePayButton : public BaseButton {
public:
    Event<BasePayButton&> OnSucceeded;
    Event<BasePayButton&> OnFailed;

    void UnsubscribeAll() override;
    /// After a sale, until she has paused: who taps twice wants one.
    void Rest();

    DECLARE_REFLECTION(BasePayButton, BaseButton)

protected:
    void OnSubscribe() final;
    void OnUnsubscribe() final;
    /// What it listens to besides, while it is enabled.
    virtual void OnSubscribeMore() {}
    virtual void OnUnsubscribeMore() {}
    /// One attempt to pay. Raises one of the two events, or none if it refuses to try.
    virtual void OnPressEvent() = 0;

    /// For whoever sells to the player what she lacked: pays then, as soon as the button can be seen. All the presses
    /// that failed are worth one payment, and none once the button sells something else.
    Callback PayLater();
    /// She hasn't paused yet. Each press that asks begins her pause anew.
    bool IsResting();
    /// It sells something else from now on. A higher price says so by itself, any other one can't: time makes cheaper.
    void ForgetFailedPresses() { ++_sale; }

private:
    Task<> PayWhenShown(int sale);

    int _sale = 0;
    double _restsUntil = 0;
};

}  // namespace game
