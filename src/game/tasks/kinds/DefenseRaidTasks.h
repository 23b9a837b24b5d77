#pragma once

#include "game/tasks/kinds/RaidTask.h"

namespace game {

/// Set out for a defense raid.
class TowerDefenseRaidStartTaskData final : public RaidStartTaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;
    REFLECT_DERIVED(TowerDefenseRaidStartTaskData, RaidStartTaskData)
};

/// Win it.
class TowerDefenseRaidCompleteTaskData final : public RaidTaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;
    REFLECT_DERIVED(TowerDefenseRaidCompleteTaskData, RaidTaskData)
};

/// In a defense raid: beat those who stand there when she comes.
class FirstSpawnEnemyTaskData final : public TaskData {
public:
    /// None outside a defense raid.
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    bool _useRaidInfoCount = true;  // all of them
    int _targetKillCount = 1;
    DECLARE_REFLECTION(FirstSpawnEnemyTaskData, TaskData)
};

}  // namespace game
