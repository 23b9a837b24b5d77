#include "game/tasks/kinds/DefenseRaidTasks.h"

#include "engine/container/Container.h"
#include "engine/data/TypeRegistry.h"
#include "engine/drawing/Sprite.h"
#include "game/messaging/IMessagingService.h"
#include "game/raids/loot/LootRaidEvents.h"
#include "game/raids/loot/RaidSessionController.h"
#include "game/raids/towerdefense/TowerDefenceRaidSaveHandler.h"
#include "game/tasks/ITaskObjectsRegistry.h"
#include "game/tasks/TaskEvents.h"
#include "game/tasks/objects/UITaskPointerObject.h"

namespace game {

namespace {
constexpr std::string_view RaidButton = "raid_button_task_object_id";
}

DEFINE_REFLECTION(TowerDefenseRaidStartTaskData, TaskData, AS(_raidId, "RaidId"))
REGISTER_TYPE(TowerDefenseRaidStartTaskData);
DEFINE_REFLECTION(TowerDefenseRaidCompleteTaskData, TaskData, AS(_raidId, "RaidId"))
REGISTER_TYPE(TowerDefenseRaidCompleteTaskData);

DefenseRaidGoal::DefenseRaidGoal(Container& container, std::string raidId)
    : RaidId(std::move(raidId)),
      Session(container.Resolve<RaidSessionController>()),
      Save(container.Resolve<TowerDefenceRaidSaveHandler>()),
      Messages(container.Resolve<IMessagingService>()),
      Objects(container.Resolve<ITaskObjectsRegistry>()) {}

bool DefenseRaidGoal::IsWon() const { return Save->GetCompletedCount(RaidId) > 0; }
bool DefenseRaidGoal::IsRunning() const { return Session->IsOnRaid() && Session->CurrentRaidInfo()->RaidId == RaidId; }

void DefenseRaidSubtask::Hint(TaskHintType type) {
    if (type == TaskHintType::Manual) {
        goal.Messages->Publish(OpenRaidForResourceMessage{goal.RaidId, {}});
    } else {
        RequestHint(type, goal.Objects->TryGetObject<UITaskPointerObject>(RaidButton));
    }
}

TowerDefenseRaidStartSubtask::TowerDefenseRaidStartSubtask(const std::string& taskId, DefenseRaidGoal raid)
    : DefenseRaidSubtask(taskId, std::move(raid)) {
    SetInitialProgress(goal.IsRunning() ? 1 : 0);
}

void TowerDefenseRaidStartSubtask::Initialize() {
    Heard.Add(goal.Session->OnRaidStarted, Bind(this, [this](const std::string& raidId) {
                  if (raidId == goal.RaidId) UpdateProgress(TargetProgress());
              }));
}

TowerDefenseRaidCompleteSubtask::TowerDefenseRaidCompleteSubtask(const std::string& taskId, DefenseRaidGoal raid)
    : DefenseRaidSubtask(taskId, std::move(raid)) {
    SetInitialProgress(goal.IsWon() ? 1 : 0);
}

Ptr<ITask> TowerDefenseRaidStartTaskData::CreateTask(Container& container) const {
    return New<TowerDefenseRaidStartTask>(Id(), Info(), DefenseRaidGoal(container, _raidId));
}
Ptr<ITask> TowerDefenseRaidCompleteTaskData::CreateTask(Container& container) const {
    return New<TowerDefenseRaidCompleteTask>(Id(), Info(), DefenseRaidGoal(container, _raidId));
}

}  // namespace game
