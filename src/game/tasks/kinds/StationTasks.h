#pragma once

#include "game/tasks/StagedTask.h"
#include "game/tasks/TaskData.h"
#include "game/tasks/steps/StationSubtasks.h"

namespace game {

/// What the hand shows while she waits, and when it is done. Empty: nothing.
struct StationLesson {
    std::string WaitTutorialID = "";
    std::string ClaimTutorialID = "";
};

/// Have something made, repaired or improved: bring what it costs and pay, wait, take it.
class StationTask final : public StagedTask {
public:
    /// The price ends with the step that pays it. The info is that of the thing.
    StationTask(std::string id, TaskInfo info, std::vector<Ptr<ISubtask>> price, const TaskInfo& thing,
                const Ptr<const StationJob>& job, const StepServices& services, const StationLesson& lesson = {});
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
    bool _enableTutorial = false;
    RepairLesson _tutorial;
    DECLARE_REFLECTION(RepairTaskData, TaskData)
};

/// Pay only a part of what a repair needs, which then goes on in another task.
class RepairPartTask final : public StagedTask {
public:
    RepairPartTask(std::string id, TaskInfo info, const std::vector<ResourceCapacity>& parts,
                   const Ptr<RepairableData>& repairable, const StepServices& services);
};

class RepairPartTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    Ptr<RepairableData> _repairableData;
    std::vector<ResourceCapacity> _parts;
    DECLARE_REFLECTION(RepairPartTaskData, TaskData)
};

/// Like a RepairLesson: nothing is shown while it waits.
struct ToolUpgradeLesson {
    std::string StartTutorialID = "tutorial_tool_upgrade_start";
    std::string WaitTutorialID = "tutorial_tool_upgrade_wait";
    std::string ClaimTutorialID = "tutorial_tool_upgrade_claim";
    REFLECT(ToolUpgradeLesson, StartTutorialID, WaitTutorialID, ClaimTutorialID)
};

class ToolUpgradeTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    Ptr<ToolData> _toolData;
    bool _enableTutorial = false;
    ToolUpgradeLesson _tutorial;
    DECLARE_REFLECTION(ToolUpgradeTaskData, TaskData)
};

}  // namespace game
