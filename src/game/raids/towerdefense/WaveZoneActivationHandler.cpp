#include "game/raids/towerdefense/WaveZoneActivationHandler.h"

#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskData.h"

namespace game {

DEFINE_REFLECTION(WaveTaskGate, NoBase, UnlockAfterTask)
DEFINE_REFLECTION(WaveZoneActivationHandler, NoBase, _waveTaskGates)

bool WaveZoneActivationHandler::IsWaveStartAvailable(ITaskProvider& taskProvider, int waveIndex,
                                                     const Delegate<void()>& onAvailable) {
    const auto index = static_cast<size_t>(waveIndex);
    const Ptr<TaskData> gate = index < _waveTaskGates.size() ? _waveTaskGates[index].UnlockAfterTask : nullptr;
    const std::string taskId = gate && !taskProvider.IsTaskCompleted(gate->Id()) ? gate->Id() : std::string();
    const auto open = Bind<&WaveZoneActivationHandler::HandleGateTaskCompleted>(this);
    if (taskId != _awaitedTaskId) {
        taskProvider.RemoveOnTaskCompleteAction(_awaitedTaskId, open);
        taskProvider.AddOnTaskCompleteAction(taskId, open, true);
        _awaitedTaskId = taskId;
    }
    _onAvailable = onAvailable;
    return taskId.empty();
}

void WaveZoneActivationHandler::HandleGateTaskCompleted() {
    _awaitedTaskId.clear();
    std::exchange(_onAvailable, {})();
}

}  // namespace game
