/*
 * Runs the orders of a crafting station from payment to collection, and carries events between the
 * station's model and the craft panels. An order is an entry in the save plus a timer, both named
 * by the recipe's ID: Order creates the two, FinishOrder marks the entry as WaitClaim, and Collect
 * removes it and credits the goods. Events from the panels reach all stations, so each handler
 * first compares the ID. After a start, Restore reads the saved entry and raises the event that
 * brings the station back to where it was.
 */
#include "game/home/stations/craft/CraftController.h"

#include "game/audio/SoundHandler.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/economy/timers/ITimerService.h"
#include "game/home/stations/craft/CraftData.h"
#include "game/loot/ResourcesHandler.h"
#include "game/messaging/IMessagingService.h"
#include "game/progression/PerksBonusProvider.h"
#include "game/publisher/PublisherTuning.h"
#include "game/ui/toolkit/flights/IMotionPlayers.h"

namespace game {

DEFINE_REFLECTION(CraftController, StationController, _craft)
REGISTER_TYPE(CraftController);

const std::string& CraftController::ID() const { return _craft->ID; }
const ResourceCapacity& CraftController::GetRequiredResource() const { return _craft->CraftSwapRequest().ResourceIn; }
const Ptr<ResourceData>& CraftController::GetResultResource() const {
    return _craft->CraftSwapRequest().ResourceOut.Data;
}

// Orders

bool CraftController::CanOrder(int count) const {
    const ResourceCapacity& price = GetRequiredResource();
    if (count < 1 || IsInProgress()) return false;
    // Whole division rounds down: 17 pieces at a price of 5 pay for 3 units, so an order of 4 is
    // refused. The max keeps a price of 0 from dividing by zero.
    return _services.Resources->GetResourceCount(price.Data) / std::max(price.Capacity, 1) >= count;
}

bool CraftController::Order(int count) {
    if (!CanOrder(count)) return false;
    // Price, saved order and timer change as one step. At a price of 5, an order of 3 removes 15
    // pieces, and the entry remembers 3, the number that Collect credits later.
    _services.Resources->ChangeTogether([&] {
        const ResourceCapacity& price = GetRequiredResource();
        _services.Resources->RemoveResource(price.Data, count * price.Capacity);
        _services.Orders->Add(ID(), CraftProgressType::Upgrade, count);
        StartTimer(count);
    });
    return true;
}

void CraftController::FinishOrder() { _services.Orders->SetCraftProgressType(ID(), CraftProgressType::WaitClaim); }

bool CraftController::Collect(std::optional<Vector3> from) {
    const auto order = _services.Orders->TryGetData(ID());
    // A second click finds the entry gone and ends here, so nothing is credited twice.
    if (!order || order->ProgressType != CraftProgressType::WaitClaim) return false;
    const Ptr<ResourceData> made = GetResultResource();
    const int count = order->ResourcesToSwap;
    _services.Resources->ChangeTogether([&] {
        _services.Orders->Remove(ID());
        // Credited before the flight begins, so the goods don't depend on its landing. The
        // counters hear of them only in onLanded.
        _services.Resources->AddResourceSilent(made, count);
    });

    // The total is taken now, after the credit, and not at the landing: with 10 owned and 3 made,
    // the counters are told 13, whatever changes during the flight.
    const Callback onLanded = Bind(_services.Counters.Get(), [counters = _services.Counters.Get(), made, count,
                                                              total = _services.Resources->GetResourceCount(made)] {
        counters->NotifyPickedUp(made, count, total);
    });
    if (_services.Flights) {
        _services.Flights->Play(made, from.value_or(Owner().Transform().Position()), ResourceCounterType::Resource,
                                count, onLanded);
    } else {
        onLanded();
    }
    return true;
}

// Time

TimeSpan CraftController::GetDuration(int count) const {
    // An override replaces the recipe's time together with the perks. The result is for one unit,
    // so 30 seconds and 4 units make 120.
    const TimeSpan perUnit =
        _services.Timers->TryGetDurationOverride(CraftTimerId::For(ID()))
            .value_or(_services.PerksBonusProvider->ModifyCraftingSpeedByPerksWithId(_craft->Duration(), ID()));
    return TimeSpan::FromSeconds(perUnit.TotalSeconds() * count);
}

Ptr<ITimer> CraftController::StartTimer(int count) {
    return _services.Timers->StartTimer(CraftTimerId::For(ID()), GetDuration(count), false, true);
}

Ptr<Sprite> CraftController::ProductIcon() const { return GetResultResource()->Icon; }

Ptr<ITimer> CraftController::GetOrStartTimer() {
    // A timer that still exists is handed out as it is. Otherwise the saved count sets the length,
    // and the full duration runs again; without an order the count is 0, and so is the duration.
    if (const Ptr<ITimer> timer = _services.Timers->TryGetTimer(CraftTimerId::For(ID()))) return timer;
    return StartTimer(OrderedCount());
}
int CraftController::OrderedCount() const {
    const auto order = _services.Orders->TryGetData(ID());
    return order ? order->ResourcesToSwap : 0;
}

// To the panels

std::string CraftController::NotificationId() const { return _craft->InteractiveNotificationId; }

// Puts the station's ID on the event, so callers fill in only the other fields.
template <class T>
void CraftController::Tell(T event) const {
    event.CraftId = ID();
    EventHolder<T>::CallEvent(event);
}

void CraftController::TellPanelShown(bool isShown) {
    isShown ? Tell<CraftEvent::OnActivation>() : Tell<CraftEvent::OnDeactivation>();
}

void CraftController::TellPhase(StationPhase phase) {
    switch (phase) {
        case StationPhase::Offer:
            return Tell<CraftEvent::OnSwapInit>({_craft});
        case StationPhase::Claim:
            return Tell<CraftEvent::OnClaim>({true, OrderedCount()});
        case StationPhase::AwaitClaim:
            return Tell<CraftEvent::OnClaim>({false, OrderedCount()});
        // The other phases send nothing from here; running work reaches the panels through
        // TellTimer.
        default:
            return;
    }
}

void CraftController::TellTimer() { Tell<CraftEvent::OnTimerInit>({GetOrStartTimer()}); }
void CraftController::TellSkipOffered(bool isOffered) {
    isOffered ? Tell<CraftEvent::OnSkipActivate>() : Tell<CraftEvent::OnSkipDeactivate>();
}
void CraftController::TellPanelPosition(Vector3 position) { Tell<CraftEvent::OnUpdatePosition>({position}); }

// From the panels

void CraftController::HandleOrder(const CraftEvent::OnResourcesSwapApply& order) {
    // Order comes last because it takes the price: another station's event or a blocked station
    // must stop before it. OnOrdered therefore always means that the order is paid and saved.
    if (order.ID == ID() && !model.IsInteractionBlocked && Order(order.ResourceSwap)) model.OnOrdered();
}
void CraftController::HandleClaim(const CraftEvent::OnClaimClick& click) {
    if (click.ID == ID() && Collect(click.UiSourceWorldPosition)) model.OnTaken();
}
void CraftController::HandleSkip(const CraftEvent::OnTimerSkip& skip) {
    if (skip.CraftId != ID()) return;
    // No model event is raised here, since the timer view reports the skip itself once the timer
    // has changed.
    GetView<TimerStationView>()->Skip(
        {.Placement = "rew_skip_craft",
         .MaxFreeSeconds = PublisherTuning::remoteConfig.Current().CraftMaxFreeSkipSeconds(),
         .IsFreeSkipWhole = true});
}

// Life

void CraftController::OnControllerEnable() {
    // The base subscribes TellTimer and TellPanelPosition to the model. Without this call the
    // panels would hear of neither skips nor movement.
    StationController::OnControllerEnable();
    subscriptions.Hear<CraftEvent::OnResourcesSwapApply>(Bind<&CraftController::HandleOrder>(this));
    subscriptions.Hear<CraftEvent::OnClaimClick>(Bind<&CraftController::HandleClaim>(this));
    subscriptions.Hear<CraftEvent::OnTimerSkip>(Bind<&CraftController::HandleSkip>(this));
}

void CraftController::OnControllerStart() { Restore().Forget(); }

Task<> CraftController::Restore() {
    co_await At(FramePoint::End);  // all panels are there by then
    // Comes before the restore events, so their listeners find the station already unblocked.
    model.SetInteractionBlocked(false);
    switch (_services.Orders->GetProgression(ID())) {
        case CraftProgressType::Upgrade:
            model.OnUpgradeRestore();
            break;
        case CraftProgressType::WaitClaim:
            model.OnClaimRestore();
            break;
        // Also the answer when there is no saved order, so there is nothing to bring back.
        case CraftProgressType::Await:
            break;
    }
    if (_services.ResourcesHandler) _services.ResourcesHandler->Add(Ref<CraftController>(this));
}

void CraftController::Observe() {
    model.OnObserve();
    if (_services.SoundHandler) _services.SoundHandler->PlayHighlight();
}

}  // namespace game
