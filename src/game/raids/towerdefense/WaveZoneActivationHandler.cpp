/*
 * Tells whether a zone's wave may start, by asking the task provider about the task set for that
 * wave.
 */
#include "game/raids/towerdefense/WaveZoneActivationHandler.h"

#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskData.h"

namespace game {

DEFINE_REFLECTION(WaveTaskGate, NoBase, UnlockAfterTask)
DEFINE_REFLECTION(WaveZoneActivationHandler, NoBase, _waveTaskGates)

bool WaveZoneActivationHandler::IsWaveStartAvailable(const ITaskProvider& taskProvider, int waveIndex) const {
    // A negative index becomes a huge one and so has no gate, just as index 2 has none in a list
    // of two.
    const auto index = static_cast<size_t>(waveIndex);
    const Ptr<TaskData> gate = index < _waveTaskGates.size() ? _waveTaskGates[index].UnlockAfterTask : nullptr;
    return !gate || taskProvider.IsTaskCompleted(gate->Id());
}

}  // namespace game
