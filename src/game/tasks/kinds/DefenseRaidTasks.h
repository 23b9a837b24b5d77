#pragma once

#include "game/tasks/TaskData.h"
#include "game/tasks/steps/RaidMapSubtasks.h"

namespace game {

/// Set out for a defense raid.
class TowerDefenseRaidStartTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    std::string _raidId;
    bool _isTutorialFlowEnabled = false;  // led by the hand
    TowerDefenseRaidStartTutorialData _tutorialData;
    DECLARE_REFLECTION(TowerDefenseRaidStartTaskData, TaskData)
};

/// Win it.
class TowerDefenseRaidCompleteTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    std::string _raidId;
    DECLARE_REFLECTION(TowerDefenseRaidCompleteTaskData, TaskData)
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
