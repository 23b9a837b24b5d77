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
    void HandOver() {
        subscriptions.Add(model->OnTaken, Bind(this, [this] { station->HasResult() ? SetState(Result) : Rest(); }));
    }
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

// Work

class WorkingState : public StationState {
public:
    using StationState::StationState;

protected:
    void FollowWork() {
        subscriptions.Add(model->OnTimerComplete, Bind<&WorkingState::Complete>(this));
        subscriptions.Add(model->OnTimerUpdate, Bind(this, [this](TimeSpan left) { station->TellTimeLeft(left); }));
        subscriptions.Add(model->OnTriggerEnter, Bind<&WorkingState::OfferSkip>(this));
        subscriptions.Add(model->OnTriggerExit, Bind(this, [this] { station->TellSkipOffered(false); }));
        model->OnStartWork();
    }
    void OfferSkip() {
        ShowPanel();
        station->TellSkipOffered(true);
    }
    /// The last thing: the timer may be over already.
    void WatchTimer() {
        model->IsCharacterInTrigger ? OfferSkip() : station->TellSkipOffered(false);
        station->GetView<TimerStationView>()->Watch(station->GetOrStartTimer(), station->NotificationId());
    }

private:
    void Complete() {
        station->FinishOrder();
        model->OnCompleteWork();
        SetState(IsSheHere() ? Claim : BlendComplete);
    }
};

struct ProgressState final : WorkingState {
    using WorkingState::WorkingState;
    void Enter() override {
        FollowWork();
        ShowPanel();  // she may have gone already, or have ordered from afar
        station->TellTimerStarted();
        station->TellPhase(Progress);
        WatchTimer();
    }
};

struct RestoredProgressState final : WorkingState {
    using WorkingState::WorkingState;
    void Enter() override {
        FollowWork();
        ShowPanel();
        station->TellPhase(RestoredProgress);
        station->TellTimer();
        WatchTimer();
    }
};

// Done

struct BlendProgressState final : StationState {
    using StationState::StationState;
    void Enter() override {
        SwitchOn(model->OnTriggerExit, BlendComplete);
        HandOver();
        station->TellPhase(BlendProgress);
    }
};

struct ClaimState final : StationState {
    using StationState::StationState;
    void Enter() override {
        SwitchOn(model->OnTriggerExit, BlendComplete);
        HandOver();
        station->TellPhase(Claim);
    }
};

class AwayState : public StationState {
public:
    using StationState::StationState;

protected:
    void FollowReturn() {
        HandOver();
        subscriptions.Add(model->OnTriggerEnter, Bind<&AwayState::Return>(this));
    }
    void Return() {
        if (!IsSheHere()) return;
        ShowPanel();
        SetState(BlendProgress);
    }
};

struct BlendCompleteState final : AwayState {
    using AwayState::AwayState;
    void Enter() override {
        FollowReturn();
        station->TellPhase(BlendComplete);
    }
};

struct RestoredClaimState final : AwayState {
    using AwayState::AwayState;
    void Enter() override {
        FollowReturn();
        ShowPanel();
        station->TellPhase(RestoredClaim);
        Return();
    }
};

struct ResultState final : StationState {
    using StationState::StationState;
    void Enter() override {
        subscriptions.Add(model->OnResultSeen, Bind<&ResultState::Rest>(this));
        SwitchOn(model->OnOrdered, Progress);  // she didn't even look
        station->TellPhase(Result);
    }
};

}  // namespace

REGISTER_TYPE(StateSwitcherStationView);

void StateSwitcherStationView::AddStates() {
    StationController& station = *Owner().Get<StationController>();
    AddState<NoneState>(None, station);
    AddState<AwaitState>(Await, station);
    AddState<OfferState>(Offer, station);
    AddState<ProgressState>(Progress, station);
    AddState<BlendProgressState>(BlendProgress, station);
    AddState<BlendCompleteState>(BlendComplete, station);
    AddState<ClaimState>(Claim, station);
    AddState<ResultState>(Result, station);
    AddState<RestoredProgressState>(RestoredProgress, station);
    AddState<RestoredClaimState>(RestoredClaim, station);
}

void StateSwitcherStationView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnUpgradeRestore, Bind(this, [this] { SetState(RestoredProgress); }));
    subscriptions.Add(Model->OnClaimRestore, Bind(this, [this] { SetState(RestoredClaim); }));
}

}  // namespace game
