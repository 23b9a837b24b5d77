#pragma once

#include "game/tasks/BaseSubtask.h"
#include "game/tasks/SingleStepTask.h"
#include "game/tasks/TaskData.h"

namespace game {

class TotalPowerReachSubtask final : public BaseSubtask, public ICounterSubtask {
public:
    TotalPowerReachSubtask(const std::string& taskId, ITotalPowerProvider& power, IMessagingService& messagingService,
                           int targetPower);
    int LeftProgress() const override { return TargetProgress() - CurrentProgress(); }
    bool CanAutoComplete() override;
    /// Opens the panel with the ways to more power.
    void Hint(TaskHintType type) override;

private:
    void Initialize() override;
    ITotalPowerProvider& _power;
    IMessagingService& _messagingService;
};

/// Grow as strong as that, with equipment and squad.
class TotalPowerReachTask final : public SingleStepTask {
public:
    TotalPowerReachTask(const std::string& id, TaskInfo info, ITotalPowerProvider& power,
                        IMessagingService& messagingService, int targetPower);

private:
    void Announce(ITask&, bool isAutoComplete);
    IMessagingService& _messagingService;
    int _targetPower;
};

class TotalPowerReachTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    int TargetPower(Container& container) const;
    bool _isRaidPower = false;  // what a defense raid asks for, instead of the target here
    std::string _raidId;
    int _targetPower = 100;
    DECLARE_REFLECTION(TotalPowerReachTaskData, TaskData)
};

}  // namespace game
