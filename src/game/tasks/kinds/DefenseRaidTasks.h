#pragma once

#include "game/tasks/BaseSubtask.h"
#include "game/tasks/StagedTask.h"
#include "game/tasks/TaskData.h"

namespace game {

class IMessagingService;
class ITaskObjectsRegistry;
class RaidSessionController;
class TowerDefenceRaidSaveHandler;

/// A task about one raid.
class IRaidTargetTask {
public:
    virtual ~IRaidTargetTask() = default;
    virtual const std::string& TargetRaidId() const = 0;
};

struct DefenseRaidGoal {
    DefenseRaidGoal(Container& container, std::string raidId);
    bool IsWon() const;
    bool IsRunning() const;

    std::string RaidId;
    Ref<RaidSessionController> Session;
    Ref<TowerDefenceRaidSaveHandler> Save;
    Ref<IMessagingService> Messages;
    Ref<ITaskObjectsRegistry> Objects;
};

/// Leads to the button of the raid map, or opens the map at the raid when she asks.
class DefenseRaidSubtask : public BaseSubtask {
public:
    void Hint(TaskHintType type) override;

protected:
    DefenseRaidSubtask(const std::string& taskId, DefenseRaidGoal goal)
        : BaseSubtask({taskId, "", nullptr}), goal(std::move(goal)) {}
    DefenseRaidGoal goal;
};

class TowerDefenseRaidStartSubtask final : public DefenseRaidSubtask {
public:
    TowerDefenseRaidStartSubtask(const std::string& taskId, DefenseRaidGoal goal);
    bool CanAutoComplete() override { return goal.IsRunning() || goal.IsWon(); }

private:
    void Initialize() override;
};

/// Looks only when it starts: the raid is won in another scene.
class TowerDefenseRaidCompleteSubtask final : public DefenseRaidSubtask {
public:
    TowerDefenseRaidCompleteSubtask(const std::string& taskId, DefenseRaidGoal goal);
    bool CanAutoComplete() override { return goal.IsWon(); }

private:
    void Initialize() override {}
};

template <class Step>
class DefenseRaidTask final : public StagedTask, public IRaidTargetTask {
public:
    DefenseRaidTask(std::string id, TaskInfo info, const DefenseRaidGoal& goal)
        : StagedTask(std::move(id), std::move(info)), _raidId(goal.RaidId) {
        const auto step = New<Step>(ID(), goal);
        AddStage({step});
        AddProgressWriter(step);
        SetHintProvider(Ref<ITaskHintProvider>(*step));
    }
    const std::string& TargetRaidId() const override { return _raidId; }

private:
    std::string _raidId;
};
using TowerDefenseRaidStartTask = DefenseRaidTask<TowerDefenseRaidStartSubtask>;
using TowerDefenseRaidCompleteTask = DefenseRaidTask<TowerDefenseRaidCompleteSubtask>;

class TowerDefenseRaidStartTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    std::string _raidId;
    DECLARE_REFLECTION(TowerDefenseRaidStartTaskData, TaskData)
};
class TowerDefenseRaidCompleteTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    std::string _raidId;
    DECLARE_REFLECTION(TowerDefenseRaidCompleteTaskData, TaskData)
};

}  // namespace game
