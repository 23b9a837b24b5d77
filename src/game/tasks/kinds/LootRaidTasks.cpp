#include "game/tasks/kinds/LootRaidTasks.h"

#include "engine/container/Container.h"
#include "engine/data/TypeRegistry.h"
#include "engine/drawing/Sprite.h"
#include "game/messaging/IMessagingService.h"
#include "game/raids/loot/LootRaidEvents.h"
#include "game/raids/loot/RaidSessionController.h"
#include "game/tasks/TaskEvents.h"

namespace game {

DEFINE_REFLECTION(StartLootRaidComingSoonTaskData, TaskData, AS(_raidId, "RaidId"))
REGISTER_TYPE(StartLootRaidComingSoonTaskData);

StartLootRaidComingSoonSubtask::StartLootRaidComingSoonSubtask(const std::string& taskId,
                                                               RaidSessionController& session,
                                                               IMessagingService& messagingService, std::string raidId)
    : BaseSubtask({taskId, "", nullptr}),
      _session(session),
      _messagingService(messagingService),
      _raidId(std::move(raidId)) {}

void StartLootRaidComingSoonSubtask::Initialize() {
    Heard.Add(_session.OnRaidStarted, Bind(this, [this](const std::string& raidId) {
                  if (_raidId.empty() || raidId == _raidId) UpdateProgress(TargetProgress());
              }));
}

void StartLootRaidComingSoonSubtask::Hint(TaskHintType type) {
    if (type == TaskHintType::Manual && !_raidId.empty()) {
        _messagingService.Publish(OpenRaidForResourceMessage{_raidId, {}});
    }
}

StartLootRaidComingSoonTask::StartLootRaidComingSoonTask(std::string id, TaskInfo info, RaidSessionController& session,
                                                         IMessagingService& messagingService, const std::string& raidId)
    : StagedTask(std::move(id), std::move(info)) {
    const auto start = New<StartLootRaidComingSoonSubtask>(ID(), session, messagingService, raidId);
    AddStage({start});
    AddProgressWriter(start);
    SetHintProvider(Ref<ITaskHintProvider>(*start));
}

Ptr<ITask> StartLootRaidComingSoonTaskData::CreateTask(Container& container) const {
    return New<StartLootRaidComingSoonTask>(Id(), Info(), container.Resolve<RaidSessionController>(),
                                            container.Resolve<IMessagingService>(), _raidId);
}

}  // namespace game
