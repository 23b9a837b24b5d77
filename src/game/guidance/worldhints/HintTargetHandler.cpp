/*
 * Brings stations, repairs and turret stands into one form, HintContent. Find picks the handler
 * for a place, and its constructor subscribes to the events of what it wraps and passes them on as
 * OnChanged. The event carries no data: whoever hears it calls Read, which works the content out
 * afresh from the wrapped object.
 */
#include "game/guidance/worldhints/HintTargetHandler.h"

#include "game/economy/timers/ITimer.h"
#include "game/home/repairs/RepairableController.h"
#include "game/home/stations/StateSwitcherStationView.h"
#include "game/turrets/buildspots/ITurretRegistry.h"

namespace game {
namespace {

// Both claim phases count as done. The other phases fall together as Idle, so Idle alone doesn't
// say that the station can be used.
HintState StateOf(StationPhase phase) {
    switch (phase) {
        case StationPhase::Progress:
            return HintState::ActiveTimer;
        case StationPhase::Claim:
        case StationPhase::AwaitClaim:
            return HintState::Completed;
        default:
            return HintState::Idle;
    }
}

class StationHintTargetHandler final : public HintTargetHandler {
public:
    explicit StationHintTargetHandler(StationController& station)
        : _station(&station), _phases(station.Owner().Get<StateSwitcherStationView>()) {
        subscriptions.Add(_phases->StateChanged, Bind(this, [this] { OnChanged(); }));
    }
    HintContent Read() const override {
        const StationPhase phase = _phases->CurrentState();
        // Tells Await apart from the other idle phases. Without it a zone would float its icon
        // over a station that is idle for some other reason.
        return {StateOf(phase), _station->Timer(), _station->ProductIcon(), phase == StationPhase::Await};
    }

private:
    Ref<StationController> _station;
    Ref<StateSwitcherStationView> _phases;
};

class RepairHintTargetHandler final : public HintTargetHandler {
public:
    explicit RepairHintTargetHandler(RepairableController& repair) : _repair(&repair) {
        RepairableModel& model = repair.Model();
        // One callback serves all five events, since it needn't say what happened: Read looks at
        // the whole model again.
        const auto tell = Bind(this, [this] { OnChanged(); });
        subscriptions.Add(model.OnTimerSet, tell);
        subscriptions.Add(model.OnTimerCompleted, tell);
        subscriptions.Add(model.OnRepair, tell);
        subscriptions.Add(model.OnImmediatelyRepair, tell);
        subscriptions.Add(model.OnResourcesProgressInit, tell);
    }
    HintContent Read() const override {
        const RepairableModel& model = _repair->Model();
        HintState state = HintState::Idle;
        // The later check wins: a timer that is both set and completed gives Completed as long as
        // the building isn't repaired. Once it is repaired and no timer is set, the state is Idle
        // without time for her, so nothing is offered.
        if (model.IsTimerSet()) state = HintState::ActiveTimer;
        if (model.IsTimerCompleted() && !model.IsRepaired()) state = HintState::Completed;
        return {state, model.Timer(), _repair->Data()->Icon, !model.IsRepaired()};
    }

private:
    Ref<RepairableController> _repair;
};

// Its state is complete only after it has told of it.
class TurretHintTargetHandler final : public HintTargetHandler {
public:
    explicit TurretHintTargetHandler(ITurretUpgradeStand& stand) : _stand(&stand) {
        // Listeners read as soon as OnChanged comes. Passed on at once, the event would make them
        // store the state from before the change, and they would keep it until the next event.
        // Hence the wait of one frame.
        const auto tellLater = Bind(this, [this] { AfterFrames(1, Bind(this, [this] { OnChanged(); })); });
        subscriptions.Add(stand.OnProgressionStarted, tellLater);
        subscriptions.Add(stand.OnClaimReady, tellLater);
        subscriptions.Add(stand.OnProgressionEnded, tellLater);
    }
    HintContent Read() const override {
        HintState state = HintState::Idle;
        if (_stand->CurrentState() == TurretBuildSpotState::Upgrading) state = HintState::ActiveTimer;
        if (_stand->CurrentState() == TurretBuildSpotState::UpgradeReady) state = HintState::Completed;
        // A finished stand gives no timer, so its zone reports 0 seconds left and moves to the
        // front of the strip.
        const Ptr<ITimer> timer = state == HintState::ActiveTimer ? _stand->ActiveTimer() : nullptr;
        return {state, timer, _stand->ProgressionIcon(), _stand->HasNextUpgrade()};
    }

private:
    Ref<ITurretUpgradeStand> _stand;
};

}  // namespace

// The order decides when several kinds lie above a place: a station wins over a repair, and a
// repair over a stand. On null the zone logs an error and doesn't register.
Ptr<HintTargetHandler> HintTargetHandler::Find(const SceneObject& place) {
    if (const auto station = place.GetAbove<StationController>()) return New<StationHintTargetHandler>(*station);
    if (const auto repair = place.GetAbove<RepairableController>()) return New<RepairHintTargetHandler>(*repair);
    if (const auto stand = place.GetAbove<ITurretUpgradeStand>()) return New<TurretHintTargetHandler>(*stand);
    return nullptr;
}

}  // namespace game
