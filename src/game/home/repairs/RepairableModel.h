#pragma once

#include "game/core/BaseController.h"
#include "game/home/repairs/IRepairableSaveHandler.h"
#include "game/home/repairs/RepairableData.h"

namespace game {

/// A repair in the world. It is paid in parts, then its timer runs if it needs time, then the player claims it, and
/// what was repaired takes its place.
class RepairableModel final : public BaseModel {
public:
    Ptr<::game::RepairableData> RepairableData;

    /// The player is there, and its panel is shown.
    bool IsActivated() const { return _isActivated; }
    bool IsRepaired() const { return _isRepaired; }
    /// None unless it runs.
    const Ptr<ITimer>& Timer() const { return _timer; }
    bool IsTimerSet() const { return _timer != nullptr; }
    bool IsTimerCompleted() const { return _isTimerCompleted; }
    /// All is paid and the time is over: it can be claimed.
    bool IsReady() const { return _isReady; }

    // Each sets the state before it tells of it.

    void ShowRequests();
    void HideRequests();
    void Repair();
    /// Without show: it was claimed earlier.
    void ImmediatelyRepair();
    void SetTimer(Ptr<ITimer> timer);
    void CompleteTimer();
    void SetReady() { _isReady = true; }

    Event<> OnShowRequests;
    Event<> OnHideRequests;
    /// The player gives all that she has, and is needed, of a resource. The icons fly to that place.
    Event<const Ptr<ResourceData>&, Vector3> OnPayment;
    /// What is still to be paid.
    Query<std::vector<ResourceLeftEntry>> OnProgressionGet;
    /// What was still to be paid when the game was closed.
    Event<const std::vector<ResourceLeftEntry>&> OnResourcesProgressInit;
    /// All is paid, and it needs time. Also after a restart, when the timer may be there already.
    Event<> OnTimerAsked;
    Event<> OnTimerSet;
    Event<> OnTimerCompleted;
    Event<> OnRepair;
    Event<> OnImmediatelyRepair;
    /// It has served.
    Event<> OnDestroy;

private:
    Ptr<ITimer> _timer;
    bool _isActivated = false;
    bool _isRepaired = false;
    bool _isTimerCompleted = false;
    bool _isReady = false;

public:
    DECLARE_REFLECTION(RepairableModel)
};
using RepairableView = Initiable<RepairableModel>;

}  // namespace game
