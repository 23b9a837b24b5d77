/*
 * Holds the state of one repair and raises events when it changes, through which views and
 * controller work together.
 */
#include "game/home/repairs/RepairableModel.h"

#include "game/economy/timers/ITimer.h"

namespace game {

DEFINE_REFLECTION(RepairableModel, NoBase, RepairableData)

void RepairableModel::ShowRequests() {
    _isActivated = true;
    OnShowRequests();
}
void RepairableModel::HideRequests() {
    _isActivated = false;
    OnHideRequests();
}

void RepairableModel::Repair() {
    _isRepaired = true;
    OnRepair();
}
void RepairableModel::ImmediatelyRepair() {
    _isRepaired = true;
    OnImmediatelyRepair();
}

void RepairableModel::SetTimer(Ptr<ITimer> timer) {
    _timer = std::move(timer);
    // A new timer takes back an earlier completion, so the repair waits again.
    _isTimerCompleted = false;
    OnTimerSet();
}
void RepairableModel::CompleteTimer() {
    _timer = nullptr;
    // PaymentRepairableView reads this during the event; were it still false, it would ask for
    // another timer.
    _isTimerCompleted = true;
    OnTimerCompleted();
}

}  // namespace game
