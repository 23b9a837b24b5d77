#include "game/tasks/kinds/EnemyKillTask.h"

#include "game/entities/enemies/IEnemyDamageable.h"
#include "game/entities/enemies/bosses/EnemyBossZone.h"
#include "game/guidance/GetPowerMessages.h"
#include "game/messaging/IMessagingService.h"
#include "game/tasks/TaskEvents.h"
#include "game/tasks/kinds/GroupKillTask.h"
#include "game/tasks/objects/EnemySpawnerTaskObject.h"

namespace game {

DEFINE_REFLECTION(EnemyKillTaskData, TaskData, _enemySpawnerID)
REGISTER_TYPE(EnemyKillTaskData);

EnemyKillSubtask::EnemyKillSubtask(const std::string& taskId, Ref<EnemySpawnerTaskObject> group,
                                   IMessagingService& messages)
    : BaseSubtask(taskId, group ? std::max(1, group->Spawner()->AllRequestCount()) : 1),
      _group(std::move(group)),
      _messages(messages) {}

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
    if (!IsComplete()) Hint(TaskHintType::Retarget);
}

/// She knows where he is, but not how to get that strong.
void EnemyKillSubtask::Hint(TaskHintType type) {
    if (type == TaskHintType::Manual && IsBossTooStrong()) return _messages.Publish(GetPowerPanelRequestedMessage{});
    RequestHint(type, _group);
}

bool EnemyKillSubtask::IsBossTooStrong() const {
    const Ref<EnemyBossZone> boss = _group ? _group->Owner().Get<EnemyBossZone>() : Ref<EnemyBossZone>();
    return boss && boss->StateMachine() && boss->StateMachine()->State() == BossZoneState::NotReadyToFight;
}

Ptr<ITask> EnemyKillTaskData::CreateTask(Container& container) const {
    const auto group = container.Resolve<ITaskObjectsRegistry>().TryGetObject<EnemySpawnerTaskObject>(_enemySpawnerID);
    return New<GroupKillTask>(Id(), Info(), New<EnemyKillSubtask>(Id(), group, container.Resolve<IMessagingService>()),
                              group);
}

}  // namespace game
