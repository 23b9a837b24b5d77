/*
 * Runs a station as a set of states, of which one is active. An order leads from Await or Offer to
 * Progress, the end of its timer to Claim or AwaitClaim depending on whether she is there, and the
 * handover to Result or back to rest. Model events drive the changes, while the states tell the
 * station controller what its panel should show.
 */
#include "game/home/stations/StateSwitcherStationView.h"

#include "game/economy/timers/ITimer.h"

namespace game {
namespace {

using enum StationPhase;

class StationState : public ModelState<StationModel, StationPhase> {
public:
    StationState(StationModel& model, IStateSwitcher<StationPhase>& switcher, StationController& station)
        : ModelState(model, switcher), station(&station) {}

protected:
    void ShowPanel() {
        station->TellPanelShown(true);
        model->OnShowPanel();
    }
    void HidePanel() {
        model->OnHidePanel();
        station->TellPanelShown(false);
    }
    /// Ready for the next order.
    void Rest() { SetState(model->IsCharacterInTrigger ? Offer : Await); }
    // Leaves for Result when the station has something to show, otherwise straight for the next
    // order.
    void HandOver() {
        subscriptions.Add(model->OnTaken, Bind(this, [this] { station->HasResult() ? SetState(Result) : Rest(); }));
    }
    // A blocked station counts as one where nobody stands, so finished work then waits in
    // AwaitClaim.
    bool IsSheHere() const { return model->IsCharacterInTrigger && !model->IsInteractionBlocked; }

    Ref<StationController> station;
};

struct NoneState final : StationState {
    using StationState::StationState;
    void Enter() override {
        subscriptions.Add(model->OnUnblockInteractions, Bind<&NoneState::Rest>(this));
        HidePanel();
    }
};

struct AwaitState final : StationState {
    using StationState::StationState;
    void Enter() override {
        SwitchOn(model->OnTriggerEnter, Offer);
        SwitchOn(model->OnBlockInteractions, None);
        SwitchOn(model->OnOrdered, Progress);  // from afar, or just before she left
        HidePanel();
    }
};

struct OfferState final : StationState {
    using StationState::StationState;
    void Enter() override {
        SwitchOn(model->OnTriggerExit, Await);
        SwitchOn(model->OnBlockInteractions, None);
        SwitchOn(model->OnOrdered, Progress);
        ShowPanel();
        station->TellPhase(Offer);
    }
};

struct ProgressState final : StationState {
    using StationState::StationState;
    void Enter() override {
        // Subscribed before Watch starts below: a timer that is already over completes inside that
        // call, and Complete would be missed otherwise.
        subscriptions.Add(model->OnTimerComplete, Bind<&ProgressState::Complete>(this));
        subscriptions.Add(model->OnTriggerEnter, Bind<&ProgressState::OfferSkip>(this));
        subscriptions.Add(model->OnTriggerExit, Bind(this, [this] { station->TellSkipOffered(false); }));
        model->OnStartWork();
        ShowPanel();  // she may have gone already, or have ordered from afar
        station->TellPhase(Progress);
        station->TellTimer();
        model->IsCharacterInTrigger ? OfferSkip() : station->TellSkipOffered(false);
        // The last thing: the timer may be over already.
        station->GetView<TimerStationView>()->Watch(station->GetOrStartTimer(), station->NotificationId());
    }

private:
    void OfferSkip() {
        ShowPanel();
        station->TellSkipOffered(true);
    }
    // FinishOrder comes before the state change, because the next state can already hand over what
    // the order made.
    void Complete() {
        station->FinishOrder();
        model->OnCompleteWork();
        SetState(IsSheHere() ? Claim : AwaitClaim);
    }
};

struct ClaimState final : StationState {
    using StationState::StationState;
    void Enter() override {
        SwitchOn(model->OnTriggerExit, AwaitClaim);
        HandOver();
        ShowPanel();
        station->TellPhase(Claim);
    }
};

struct AwaitClaimState final : StationState {
    using StationState::StationState;
    void Enter() override {
        HandOver();
        subscriptions.Add(model->OnTriggerEnter, Bind<&AwaitClaimState::Return>(this));
        ShowPanel();
        station->TellPhase(AwaitClaim);
        // She may be here already, and then no OnTriggerEnter would come. Coming from Claim, this
        // relies on IsCharacterInTrigger being false by the time OnTriggerExit is sent; otherwise
        // the state would switch straight back.
        Return();
    }

private:
    void Return() {
        if (IsSheHere()) SetState(Claim);
    }
};

struct ResultState final : StationState {
    using StationState::StationState;
    // The panel is still up from Claim or AwaitClaim, whose handover leads here, so it isn't shown
    // again.
    void Enter() override {
        subscriptions.Add(model->OnResultSeen, Bind<&ResultState::Rest>(this));
        SwitchOn(model->OnOrdered, Progress);  // she didn't even look
        station->TellPhase(Result);
    }
};

}  // namespace

REGISTER_TYPE(StateSwitcherStationView);

void StateSwitcherStationView::AddStates() {
    // The controller has to sit on the same object as this view.
    StationController& station = *Owner().Get<StationController>();
    AddState<NoneState>(None, station);
    AddState<AwaitState>(Await, station);
    AddState<OfferState>(Offer, station);
    AddState<ProgressState>(Progress, station);
    AddState<ClaimState>(Claim, station);
    AddState<AwaitClaimState>(AwaitClaim, station);
    AddState<ResultState>(Result, station);
}

void StateSwitcherStationView::OnSubscribeEvents() {
    // A station restored during or after its work skips Offer: the first goes on in Progress, the
    // second waits in AwaitClaim.
    subscriptions.Add(Model->OnUpgradeRestore, Bind(this, [this] { SetState(Progress); }));
    subscriptions.Add(Model->OnClaimRestore, Bind(this, [this] { SetState(AwaitClaim); }));
}

}  // namespace game
