#pragma once

#include "game/tasks/TaskData.h"
#include "game/tasks/steps/RaidMapSubtasks.h"

namespace game {

/// Set out for a loot raid.
class LootRaidStartTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    std::string _raidId;
    bool _isTutorialFlowEnabled = false;  // led by the hand
    TowerDefenseRaidStartTutorialData _tutorialData;
    DECLARE_REFLECTION(LootRaidStartTaskData, TaskData)
};

/// Bring a haul home.
class LootRaidCompleteTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    std::string _raidId;
    DECLARE_REFLECTION(LootRaidCompleteTaskData, TaskData)
};

/// Have the transport bring hauls home on its own. Without a raid's id any will do.
class AutoClaimLootRaidTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    std::string _raidId;
    int _count = 3;
    DECLARE_REFLECTION(AutoClaimLootRaidTaskData, TaskData)
};

/// Set out for a raid, again each time that this is asked. Without an id any will do.
class StartLootRaidComingSoonTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    std::string _raidId;
    DECLARE_REFLECTION(StartLootRaidComingSoonTaskData, TaskData)
};

}  // namespace game
