/*
 * Offers two shapes of raid task, a single step and a lesson led by hand, along with the data
 * bases that concrete raid tasks derive from. Both tasks tell their raid through IRaidTargetTask,
 * so callers can ask for it without knowing which shape they hold.
 */
#pragma once

#include "game/tasks/IRaidTargetTask.h"
#include "game/tasks/SingleStepTask.h"
#include "game/tasks/TaskData.h"
#include "game/tasks/steps/RaidMapSubtasks.h"

namespace game {

/// One step about one raid.
class RaidTask final : public SingleStepTask, public IRaidTargetTask {
public:
    RaidTask(std::string id, TaskInfo info, std::string raidId, const Ptr<ISubtask>& step)
        : SingleStepTask(std::move(id), std::move(info), step), _raidId(std::move(raidId)) {}
    const std::string& TargetRaidId() const override { return _raidId; }

private:
    std::string _raidId;
};

/// A hand leads over the raid map and into the raid.
class RaidMapLessonTask final : public StagedTask, public IRaidTargetTask {
public:
    /// `start` is the last step.
    RaidMapLessonTask(const std::string& id, TaskInfo info, Container& container,
                      const TowerDefenseRaidStartTutorialData& tutorial, const RaidGoal& goal,
                      const Ptr<RaidMapStartRaidSubtask>& start);
    const std::string& TargetRaidId() const override { return _raidId; }

private:
    // A copy of the goal's id, so the goal needn't outlive the constructor.
    std::string _raidId;
};

// Leaves CreateTask to the derived classes, which can read the protected id.
class RaidTaskData : public TaskData {
protected:
    std::string raidId;
    DECLARE_REFLECTION(RaidTaskData, TaskData)
};

class RaidStartTaskData : public RaidTaskData {
protected:
    // Off unless the data says otherwise.
    bool isLedByHand = false;
    TowerDefenseRaidStartTutorialData tutorial;
    DECLARE_REFLECTION(RaidStartTaskData, RaidTaskData)
};

}  // namespace game
