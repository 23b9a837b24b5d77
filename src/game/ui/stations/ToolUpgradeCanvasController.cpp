/*
 * Turns the events of the tool workshop into calls on the inherited panels, and the Claim and Skip
 * overrides back into events. OnEnable gives every event type its own small handler; the handlers
 * choose a panel and take its icon from the ToolUpgradeController on the offer. Claim and Skip
 * touch no panel themselves, they only send their event.
 */
#include "game/ui/stations/ToolUpgradeCanvasController.h"

#include "game/economy/timers/ITimer.h"
#include "game/entities/tools/ToolData.h"
#include "game/entities/tools/UpgradeToolEvents.h"
#include "game/ui/stations/ToolUpgradeController.h"

namespace game {

DEFINE_REFLECTION(ToolUpgradeCanvasController, StationCanvas)
REGISTER_TYPE(ToolUpgradeCanvasController);

void ToolUpgradeCanvasController::OnEnable() {
    using Events = UpgradeToolEvents;
    // T is deduced from the second parameter of the function passed in, so the event type is
    // written once. The plus before the lambdas below makes them plain function pointers; without
    // it the deduction fails.
    const auto hear = [this]<class T>(void (*handle)(ToolUpgradeCanvasController&, const T&)) {
        subscriptions.Hear<T>(Bind(this, [this, handle](const T& event) {
            if (!IsDoomed()) handle(*this, event);  // a station that goes with its scene still tells
        }));
    };
    using Self = ToolUpgradeCanvasController;
    hear(+[](Self& self, const Events::OnActivation&) { self.Show(); });
    hear(+[](Self& self, const Events::OnDeactivation&) { self.Hide(); });
    hear(+[](Self& self, const Events::OnUpdatePosition& event) { self.Follow(event.WorldPosition); });
    hear(+[](Self& self, const Events::OnUpgrade&) { self.HandleOffer(); });
    hear(+[](Self& self, const Events::OnTimerInit& event) { self.HandleTimer(event.Timer); });
    hear(+[](Self& self, const Events::OnSkipActivate&) { self.SetNear(true); });
    hear(+[](Self& self, const Events::OnSkipDeactivate&) { self.SetNear(false); });
    hear(+[](Self& self, const Events::OnClaim& event) { self.HandleDone(event.IsNear); });
    hear(+[](Self& self, const Events::OnResultShow&) { self.HidePanels(); });
}

// Asks for the next level at every call, so the icon follows the tool's progress. Null when there
// is no next level.
Ptr<Sprite> ToolUpgradeCanvasController::Icon() const {
    const Ptr<ToolData> next = Offer().Get<ToolUpgradeController>()->NextLevel();
    return next ? next->Icon : nullptr;
}

// After the last level there is nothing to offer.
void ToolUpgradeCanvasController::HandleOffer() {
    // Comes before the check, so that without a next level the method ends with the panels hidden.
    HidePanels();
    if (Offer().Get<ToolUpgradeController>()->NextLevel()) ShowOffer();
}
// With the tool at level 3 when the timer arrives, the icon is that of level 4.
void ToolUpgradeCanvasController::HandleTimer(const Ref<ITimer>& timer) { ShowTimer(Ptr<ITimer>(*timer), Icon()); }
void ToolUpgradeCanvasController::HandleDone(bool isNear) {
    ShowDone(Icon());
    SetNear(isNear);
}

void ToolUpgradeCanvasController::Claim() { EventHolder<UpgradeToolEvents::OnClaimUpgrade>::CallEvent({}); }
void ToolUpgradeCanvasController::Skip() { EventHolder<UpgradeToolEvents::OnTimerSkip>::CallEvent({}); }

}  // namespace game
