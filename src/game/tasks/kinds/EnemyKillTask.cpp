/*
 * Builds the task to beat one group of enemies, found in the scene's registry by its spawner id.
 * After a kill the step asks the spawner for the total again instead of adding one.
 */
#include "game/tasks/kinds/EnemyKillTask.h"

#include "game/entities/enemies/IEnemyDamageable.h"
#include "game/tasks/TaskEvents.h"
#include "game/tasks/kinds/GroupKillTask.h"
#include "game/tasks/objects/EnemySpawnerTaskObject.h"

namespace game {

DEFINE_REFLECTION(EnemyKillTaskData, TaskData, _enemySpawnerID)
REGISTER_TYPE(EnemyKillTaskData);

// The target is at least 1, even for a group that requests nobody. The base is built before
// `_group` takes the pointer over, so `group` can still be read here.
EnemyKillSubtask::EnemyKillSubtask(const std::string& taskId, Ref<EnemySpawnerTaskObject> group)
    : BaseSubtask(taskId, group ? std::max(1, group->Spawner()->AllRequestCount()) : 1), _group(std::move(group)) {}

bool EnemyKillSubtask::CanAutoComplete() { return !_group || _group->Spawner()->IsAllDead(); }

int EnemyKillSubtask::CountKilled() const {
    if (!_group || _group->Spawner()->IsAllDead()) return TargetProgress();
    return _group->Spawner()->KilledCount();
}

void EnemyKillSubtask::Initialize() {
    if (_group) Heard.Add(_group->Spawner()->OnKilled, Bind<&EnemyKillSubtask::HandleKilled>(this));
    SetInitialProgress(CountKilled());
}

void EnemyKillSubtask::HandleKilled() {
    UpdateProgress(CountKilled());
    // With 3 enemies, the first two kills move the hint on, and the last one completes the step
    // without another.
    if (!IsComplete()) Hint(TaskHintType::Retarget);
}

void EnemyKillSubtask::Hint(TaskHintType type) { RequestHint(type, _group); }

Ptr<ITask> EnemyKillTaskData::CreateTask(Container& container) const {
    const auto group = container.Resolve<ITaskObjectsRegistry>().TryGetObject<EnemySpawnerTaskObject>(_enemySpawnerID);
    return New<GroupKillTask>(Id(), Info(), New<EnemyKillSubtask>(Id(), group), group);
}

}  // namespace game
