#pragma once

#include "game/tasks/BaseSubtask.h"
#include "game/tasks/StagedTask.h"
#include "game/tasks/TaskData.h"

namespace game {

class IMessagingService;
class RaidSessionController;

/// Set out for a raid; without an id any will do.
class StartLootRaidComingSoonSubtask final : public BaseSubtask {
public:
    StartLootRaidComingSoonSubtask(const std::string& taskId, RaidSessionController& session,
                                   IMessagingService& messagingService, std::string raidId);
    bool CanAutoComplete() override { return false; }
    void Hint(TaskHintType type) override;

private:
    void Initialize() override;
    RaidSessionController& _session;
    IMessagingService& _messagingService;
    std::string _raidId;
};

class StartLootRaidComingSoonTask final : public StagedTask {
public:
    StartLootRaidComingSoonTask(std::string id, TaskInfo info, RaidSessionController& session,
                                IMessagingService& messagingService, const std::string& raidId);
};

class StartLootRaidComingSoonTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    std::string _raidId;
    DECLARE_REFLECTION(StartLootRaidComingSoonTaskData, TaskData)
};

}  // namespace game
