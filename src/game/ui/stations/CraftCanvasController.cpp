/*
 * Turns the events of one craft into the panels over its station. Enabling subscribes to them; the
 * handlers then show offer, timer or claim as the order goes on, and Claim and Skip send events
 * with the craft's ID back.
 */
#include "game/ui/stations/CraftCanvasController.h"

#include "game/economy/timers/ITimer.h"
#include "game/home/stations/craft/CraftData.h"
#include "game/publisher/PublisherTuning.h"
#include "game/ui/stations/CraftSwapController.h"
#include "game/ui/stations/JobPanel.h"

namespace game {

DEFINE_REFLECTION(CraftCanvasController, StationCanvas, _craft)
REGISTER_TYPE(CraftCanvasController);

// T comes from the handler's parameter, so the lines in OnEnable name their event once. Events of
// other crafts are dropped here, and the handlers needn't check.
template <class T>
void CraftCanvasController::Hear(void (*handle)(CraftCanvasController&, const T&)) {
    subscriptions.Hear<T>(Bind(this, [this, handle](const T& event) {
        // A station that goes with its scene still tells what it does.
        if (event.CraftId == _craft->ID && !IsDoomed()) handle(*this, event);
    }));
}

void CraftCanvasController::OnEnable() {
    using Self = CraftCanvasController;
    // The plus turns the lambda into a plain function pointer; from the lambda itself T couldn't
    // be deduced.
    Hear(+[](Self& self, const CraftEvent::OnActivation&) { self.Show(); });
    Hear(+[](Self& self, const CraftEvent::OnDeactivation&) { self.Hide(); });
    Hear(+[](Self& self, const CraftEvent::OnUpdatePosition& event) { self.Follow(event.WorldPosition); });
    Hear(+[](Self& self, const CraftEvent::OnSwapInit&) { self.HandleOffer(); });
    Hear(+[](Self& self, const CraftEvent::OnTimerInit& event) { self.HandleTimer(event.Timer); });
    Hear(+[](Self& self, const CraftEvent::OnSkipActivate&) { self.SetNear(true); });
    Hear(+[](Self& self, const CraftEvent::OnSkipDeactivate&) { self.SetNear(false); });
    Hear(+[](Self& self, const CraftEvent::OnClaim& event) { self.HandleDone(event); });
}

// The icon of what the craft gives; work and claim both show it.
const Ptr<Sprite>& CraftCanvasController::Icon() const { return _craft->CraftSwapRequest().ResourceOut.Data->Icon; }

void CraftCanvasController::HandleOffer() {
    ShowOffer();
    Offer().Get<CraftSwapController>()->Init(_craft);
}
void CraftCanvasController::HandleTimer(const Ref<ITimer>& timer) {
    ShowTimer(Ptr<ITimer>(*timer), Icon(), PublisherTuning::remoteConfig.Current().CraftMaxFreeSkipSeconds());
}
void CraftCanvasController::HandleDone(const CraftEvent::OnClaim& done) {
    Job().SetClaimCount(done.Count);
    ShowDone(Icon());
    SetNear(done.IsNear);
}

void CraftCanvasController::Claim() { EventHolder<CraftEvent::OnClaimClick>::CallEvent({_craft->ID}); }
void CraftCanvasController::Skip() { EventHolder<CraftEvent::OnTimerSkip>::CallEvent({_craft->ID}); }

}  // namespace game
