/*
 * Follows the waves of a defense raid for two tasks: starting a wave and clearing it. Both steps
 * read the wave source when they are made and then listen to its events. Starting is a matter of 0
 * or 1, while clearing counts killed enemies and ends at the latest when the wave is reported as
 * cleared. Outside a raid there is no source and no task.
 */
#include "game/tasks/kinds/WaveTasks.h"

#include "game/tasks/IWaveProgressSource.h"
#include "game/tasks/SingleStepTask.h"
#include "game/tasks/TaskEvents.h"

namespace game {

DEFINE_REFLECTION(WaveStartTaskData, TaskData, _targetWaveCount)
REGISTER_TYPE(WaveStartTaskData);
DEFINE_REFLECTION(WaveCompleteTaskData, TaskData, _targetWaveCount)
REGISTER_TYPE(WaveCompleteTaskData);

void WaveSubtask::Hint(TaskHintType type) { RequestHint(type, waves.CurrentZoneTaskObject()); }

void WaveSubtask::HandleWave(int count) {
    // A later wave counts too: with target 3, a count of 5 finishes the step. Passing the whole
    // target progress suits both steps, whether it is 1 or a number of enemies.
    if (count >= targetWave && !IsComplete()) UpdateProgress(TargetProgress());
}

// Start

WaveStartSubtask::WaveStartSubtask(const std::string& taskId, IWaveProgressSource& waves, int targetWave)
    : WaveSubtask(taskId, waves, targetWave, 1) {
    SetInitialProgress(CanAutoComplete() ? 1 : 0);
}

bool WaveStartSubtask::CanAutoComplete() {
    // The larger count decides, so a wave known only as completed still counts as started: 2
    // started and 3 completed meet a target of 3.
    return std::max(waves.StartedWaveCount(), waves.CompletedWaveCount()) >= targetWave;
}

void WaveStartSubtask::Initialize() {
    Heard.Add(waves.OnWaveStarted, Bind<&WaveStartSubtask::HandleWave>(this));
    Heard.Add(waves.OnWaveCleared, Bind<&WaveStartSubtask::HandleWave>(this));
}

// Clear

WaveCompleteSubtask::WaveCompleteSubtask(const std::string& taskId, IWaveProgressSource& waves, int targetWave)
    : WaveSubtask(taskId, waves, targetWave, std::max(1, waves.GetWaveEnemyCount(targetWave))) {
    // A wave already cleared gives full progress, and one under way gives the kills so far. If
    // another wave is running, its kills are not taken over.
    if (CanAutoComplete()) {
        SetInitialProgress(TargetProgress());
    } else if (waves.CurrentWaveNumber() == targetWave) {
        SetInitialProgress(waves.CurrentWaveKilledEnemyCount());
    }
}

bool WaveCompleteSubtask::CanAutoComplete() { return waves.CompletedWaveCount() >= targetWave; }

void WaveCompleteSubtask::Initialize() {
    Heard.Add(waves.OnWaveCleared, Bind<&WaveCompleteSubtask::HandleWave>(this));
    Heard.Add(waves.OnWaveProgressChanged, Bind<&WaveCompleteSubtask::HandleProgress>(this));
}

void WaveCompleteSubtask::HandleProgress(int wave, int killed, int total) {
    // Kills in other waves say nothing about this one.
    if (wave != targetWave) return;
    // Set before the kills, so that they are measured against the new total. A total of 0 leaves
    // the earlier target as it is.
    if (total > 0) SetTargetProgress(total);
    UpdateProgress(killed);
    // The enemy pointed at may be the one just killed, so the hint is asked for again as long as
    // the step is open.
    if (killed > 0 && !IsComplete()) Hint(TaskHintType::Retarget);
}

// Only a defense raid has waves.

Ptr<ITask> WaveStartTaskData::CreateTask(Container& container) const {
    const Ref<IWaveProgressSource> waves = container.TryResolve<IWaveProgressSource>();
    // Callers have to expect null here.
    if (!waves) return nullptr;
    return New<SingleStepTask>(Id(), Info(), New<WaveStartSubtask>(Id(), *waves, _targetWaveCount));
}
Ptr<ITask> WaveCompleteTaskData::CreateTask(Container& container) const {
    const Ref<IWaveProgressSource> waves = container.TryResolve<IWaveProgressSource>();
    if (!waves) return nullptr;
    return New<SingleStepTask>(Id(), Info(), New<WaveCompleteSubtask>(Id(), *waves, _targetWaveCount));
}

}  // namespace game
