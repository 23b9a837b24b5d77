/*
 * Asks the player to reach a total power, either a fixed number or the one needed to open a raid.
 * CreateTask settles the target, writes it into the task's info and builds a one-step task around
 * it. The subtask follows the power provider's value, and the task itself publishes a message when
 * it starts.
 */
#include "game/tasks/kinds/TotalPowerReachTask.h"

#include "game/guidance/GetPowerMessages.h"
#include "game/inventory/ITotalPowerProvider.h"
#include "game/messaging/IMessagingService.h"
#include "game/raids/towerdefense/ITowerDefenseRaidInfoResolver.h"
#include "game/raids/towerdefense/ITowerDefenseRaidRemoteContainer.h"
#include "game/tasks/TaskEvents.h"

namespace game {

DEFINE_REFLECTION(TotalPowerReachTaskData, TaskData, _isRaidPower, _raidId, _targetPower)
REGISTER_TYPE(TotalPowerReachTaskData);

// A target below 1 is raised to 1. Progress is set here already, so it is right before the subtask
// is initialized.
TotalPowerReachSubtask::TotalPowerReachSubtask(const std::string& taskId, ITotalPowerProvider& power,
                                               IMessagingService& messagingService, int targetPower)
    : BaseSubtask(taskId, std::max(1, targetPower)), _power(power), _messagingService(messagingService) {
    SetInitialProgress(power.GetTotalPowerValue());
}

// Compares the live power and not the stored progress.
bool TotalPowerReachSubtask::CanAutoComplete() { return _power.GetTotalPowerValue() >= TargetProgress(); }

void TotalPowerReachSubtask::Initialize() {
    // Events that report the same value before and after are dropped. Progress is the current
    // total, so it follows a fall in power too.
    Heard.Add(_power.OnValueChanged, Bind(this, [this](int before, int now) {
                  if (before != now) UpdateProgress(now);
              }));
}

void TotalPowerReachSubtask::Hint(TaskHintType type) {
    // Only a hint asked for by hand opens the power panel request; other hint types do nothing.
    if (type == TaskHintType::Manual) _messagingService.Publish(GetPowerPanelRequestedMessage());
}

// The id goes to both the base and the subtask within one call. It is copied, because moving it
// could leave the other argument empty, depending on evaluation order.
TotalPowerReachTask::TotalPowerReachTask(const std::string& id, TaskInfo info, ITotalPowerProvider& power,
                                         IMessagingService& messagingService, int targetPower)
    : SingleStepTask(id, std::move(info), New<TotalPowerReachSubtask>(id, power, messagingService, targetPower)),
      _messagingService(messagingService),
      _targetPower(targetPower) {
    // Hooked up in the constructor, so the handler is in place before the task can start.
    OnStart.Add(Bind<&TotalPowerReachTask::Announce>(this));
}

void TotalPowerReachTask::Announce(ITask&, bool isAutoComplete) {
    _messagingService.Publish(TotalPowerTaskStartedMessage{ID(), _targetPower, isAutoComplete});
}

int TotalPowerReachTaskData::TargetPower(Container& container) const {
    if (!_isRaidPower) return _targetPower;
    // The raid's own threshold replaces the serialized target, which remains the fallback when the
    // id can't be resolved.
    if (const auto raid = container.Resolve<ITowerDefenseRaidInfoResolver>().TryResolve(_raidId)) {
        return container.Resolve<ITowerDefenseRaidRemoteContainer>().GetData(*raid).PowerToOpen;
    }
    Log::Warning("[TotalPowerReachTaskData] Cannot resolve TowerDefense raid by id '" + _raidId +
                 "'. Using serialized target power.");
    return _targetPower;
}

Ptr<ITask> TotalPowerReachTaskData::CreateTask(Container& container) const {
    const Ref<ITotalPowerProvider> power = container.TryResolve<ITotalPowerProvider>();
    // Without a power provider no task is made, so callers must be ready for null.
    if (!power) return nullptr;
    // Worked out once, so that the text shown and the task's goal come from the same number.
    const int target = TargetPower(container);
    TaskInfo info = Info();
    info.SetValue(std::to_string(target));
    return New<TotalPowerReachTask>(Id(), std::move(info), *power, container.Resolve<IMessagingService>(), target);
}

}  // namespace game
