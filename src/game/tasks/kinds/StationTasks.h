#pragma once

#include "game/tasks/StagedTask.h"
#include "game/tasks/TaskData.h"
#include "game/tasks/steps/StationSubtasks.h"

namespace game {

class CraftData;
class RepairableData;
class ToolData;

/// Have something made, repaired or improved: bring what it costs and pay, wait, take it.
class StationTask final : public StagedTask {
public:
    /// The price ends with the step that pays it. The info is that of the thing.
    StationTask(std::string id, TaskInfo info, std::vector<Ptr<ISubtask>> price, const TaskInfo& thing,
                const Ptr<const StationJob>& job, const StepServices& services);
};

class CraftTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    Ptr<CraftData> _craftData;
    int _resourceCount = 1;
    bool _enableTutorial = false;
    CraftLesson _tutorial;
    DECLARE_REFLECTION(CraftTaskData, TaskData)
};

class RepairTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    Ptr<RepairableData> _repairableData;
    DECLARE_REFLECTION(RepairTaskData, TaskData)
};

class ToolUpgradeTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    Ptr<ToolData> _toolData;
    DECLARE_REFLECTION(ToolUpgradeTaskData, TaskData)
};

}  // namespace game
