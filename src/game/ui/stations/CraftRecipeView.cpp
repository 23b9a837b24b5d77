/*
 * Shows one recipe as locked, on offer, in work or ready to claim. Refresh reads the state anew
 * from the services and picks the panel; it runs on enabling and, through FollowAsync, after
 * claim-state messages. Clicks on claim and skip go out as events with the craft's ID.
 */
#include "game/ui/stations/CraftRecipeView.h"

#include "game/economy/timers/ITimerService.h"
#include "game/home/repairs/IRepairableSaveHandler.h"
#include "game/home/repairs/RepairableData.h"
#include "game/home/stations/CraftEvent.h"
#include "game/home/stations/craft/CraftData.h"
#include "game/home/stations/craft/ICraftSaveHandler.h"
#include "game/messaging/IMessagingService.h"
#include "game/publisher/PublisherTuning.h"
#include "game/ui/stations/CraftSwapController.h"
#include "game/ui/stations/JobPanel.h"

namespace game {

DEFINE_REFLECTION(CraftRecipeView, NoBase, _craft, _repair, _offer, _job, _lock)
REGISTER_TYPE(CraftRecipeView);

void CraftRecipeView::OnWake() {
    _job->OnClaim.Add(Bind<&CraftRecipeView::Claim>(this));
    _job->OnSkip.Add(Bind(this, [this] { EventHolder<CraftEvent::OnTimerSkip>::CallEvent({_craft->ID}); }));
}

void CraftRecipeView::OnEnable() {
    _subscriptions.Hear<CraftClaimStateChangedMessage>(*_services.Messages,
                                                       Bind(this, [this] { FollowAsync().Forget(); }));
    Refresh();
}

// Without a repair to wait for it is never locked.
bool CraftRecipeView::IsLocked() const { return _repair && !_services.Repairs->IsClaimed(_repair->ID); }

Task<> CraftRecipeView::FollowAsync() {
    // A new order is told before its timer runs. In the next picture its price, which is gone, would be asked for.
    co_await At(FramePoint::BeforeDrawing);
    // The order of another station: what she has chosen here stays.
    const bool isStillOffer = _services.Orders->GetProgression(_craft->ID) == CraftProgressType::Await;
    // While the craft is on offer and already shown so, Refresh would call Init and throw away the
    // chosen amount. After a claim the offer is still hidden, so it does refresh.
    if (!isStillOffer || !_offer->Owner().IsActive()) Refresh();
}

void CraftRecipeView::Refresh() {
    const Ptr<ITimer> timer = _services.Timers->TryGetTimer(CraftTimerId::For(_craft->ID));
    const CraftProgressType progress = _services.Orders->GetProgression(_craft->ID);
    const bool isOffer = progress == CraftProgressType::Await;
    _lock->SetActive(IsLocked());
    _offer->Owner().SetActive(isOffer && !IsLocked());
    _job->Owner().SetActive(!isOffer);
    if (isOffer) return _offer->Init(_craft);
    // The window counts as near, wherever the station is.
    _job->SetNear(true);
    _job->SetIcon(_craft->CraftSwapRequest().ResourceOut.Data->Icon);
    if (progress == CraftProgressType::WaitClaim) {
        _job->SetClaimCount(_services.Orders->TryGetData(_craft->ID)->ResourcesToSwap);
        return _job->ShowDone();
    }
    // An order may be known before its timer; the job panel then keeps what it showed.
    if (timer) _job->ShowTimer(timer, PublisherTuning::remoteConfig.Current().CraftMaxFreeSkipSeconds());
}

void CraftRecipeView::Claim() { EventHolder<CraftEvent::OnClaimClick>::CallEvent({_craft->ID, _job->ClaimPosition()}); }

}  // namespace game
