/*
 * Builds the task to destroy one egg, found in the scene's registry by its spawner id. The step
 * listens to the spawner and jumps from nothing to its full target when the egg dies.
 */
#include "game/tasks/kinds/EggKillTask.h"

#include "game/tasks/TaskEvents.h"
#include "game/tasks/kinds/GroupKillTask.h"
#include "game/tasks/objects/EggSpawnerTaskObject.h"

namespace game {

DEFINE_REFLECTION(EggKillTaskData, TaskData, _spawnerID)
REGISTER_TYPE(EggKillTaskData);

EggKillSubtask::EggKillSubtask(const std::string& taskId, Ref<EggSpawnerTaskObject> egg)
    : BaseSubtask(taskId), _egg(std::move(egg)) {}

bool EggKillSubtask::CanAutoComplete() { return !_egg || _egg->Spawner()->IsEggDead(); }

void EggKillSubtask::Initialize() {
    if (_egg) Heard.Add(_egg->Spawner()->OnEggDead, Bind(this, [this] { UpdateProgress(TargetProgress()); }));
    // Covers an egg that died before this step began to listen, and one that is missing.
    SetInitialProgress(CanAutoComplete() ? TargetProgress() : 0);
}

void EggKillSubtask::Hint(TaskHintType type) { RequestHint(type, _egg); }

Ptr<ITask> EggKillTaskData::CreateTask(Container& container) const {
    const auto egg = container.Resolve<ITaskObjectsRegistry>().TryGetObject<EggSpawnerTaskObject>(_spawnerID);
    // A missing egg is logged but still makes a task, whose step completes by itself.
    if (!egg) {
        Log::Error("[EggKillTaskData] No EggSpawnerTaskObject registered for spawnerID='" + _spawnerID +
                   "'. Put one beside the EggSpawnerController.");
    }
    return New<GroupKillTask>(Id(), Info(), New<EggKillSubtask>(Id(), egg), egg);
}

}  // namespace game
