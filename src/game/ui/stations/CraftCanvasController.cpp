#include "game/ui/stations/CraftCanvasController.h"

#include "engine/data/TypeRegistry.h"
#include "engine/objects/SceneObject.h"
#include "game/base/stations/craft/CraftData.h"
#include "game/economy/timers/ITimer.h"
#include "game/publisher/PellmarkManager.h"
#include "game/ui/stations/CraftSwapController.h"
#include "game/ui/stations/JobPanel.h"
#include "game/ui/stations/StationPlace.h"

namespace game {

DEFINE_REFLECTION(CraftCanvasController, NoBase, AS(_craft, "Craft"), AS(_canvas, "Canvas"), AS(_place, "Place"),
                  AS(_offer, "Offer"), AS(_job, "Job"))
REGISTER_TYPE(CraftCanvasController);

void CraftCanvasController::OnWake() {
    _job->OnClaim.Add(Bind<&CraftCanvasController::Claim>(this));
    _job->OnSkip.Add(Bind<&CraftCanvasController::Skip>(this));
}

template <class T>
void CraftCanvasController::Follow(void (CraftCanvasController::*handle)(const T&)) {
    _subscriptions.Hear<T>(Bind(this, [this, handle](const T& event) {
        if (event.CraftId == _craft->ID) (this->*handle)(event);
    }));
}

void CraftCanvasController::OnEnable() {
    using Self = CraftCanvasController;
    Follow(&Self::HandleActivation);
    Follow(&Self::HandleDeactivation);
    Follow(&Self::HandlePosition);
    Follow(&Self::HandleOffer);
    Follow(&Self::HandleTimer);
    Follow(&Self::HandleRestoredTimer);
    Follow(&Self::HandleSkips);
    Follow(&Self::HandleNoSkips);
    Follow(&Self::HandleClaim);
    Follow(&Self::HandleReturn);
    Follow(&Self::HandleLeave);
    Follow(&Self::HandleRestoredClaim);
}

// Where it is

void CraftCanvasController::HandleActivation(const CraftEvent::OnActivation&) { _canvas->SetActive(true); }
void CraftCanvasController::HandleDeactivation(const CraftEvent::OnDeactivation&) { _canvas->SetActive(false); }
void CraftCanvasController::HandlePosition(const CraftEvent::OnUpdatePosition& event) {
    _place->Follow(event.WorldPosition);
}

// What it shows

void CraftCanvasController::HandleOffer(const CraftEvent::OnSwapInit& event) {
    _job->Owner().SetActive(false);
    _place->JumpBeside();
    _offer->Owner().SetActive(true);
    _offer->Init(event.Craft);
}

void CraftCanvasController::ShowJob() {
    _offer->Owner().SetActive(false);
    _job->Owner().SetActive(true);
    _job->SetIcon(_craft->CraftSwapRequest().ResourceOut.Data->Icon);
}
void CraftCanvasController::ShowTimer(const Ref<ITimer>& timer) {
    ShowJob();
    _job->ShowTimer(Ptr<ITimer>(*timer), PellmarkManager::remoteConfig.Current().CraftMaxFreeSkipSeconds());
}
void CraftCanvasController::ShowDone(bool isNear) {
    ShowJob();
    _job->ShowDone();
    SetNear(isNear);
}
void CraftCanvasController::SetNear(bool isNear) {
    _job->SetNear(isNear);
    _place->MoveBeside(isNear);
}

// What the player does

void CraftCanvasController::Claim() {
    EventHolder<CraftEvent::OnClaimClick>::CallEvent({_craft->ID, _job->ClaimPosition()});
}
void CraftCanvasController::Skip() { EventHolder<CraftEvent::OnTimerSkip>::CallEvent({_craft->ID}); }

}  // namespace game
