#pragma once

#include "game/tasks/BaseSubtask.h"
#include "game/tasks/StagedTask.h"
#include "game/tasks/TaskData.h"

namespace game {

class TurretBuildSpotTaskObject;

/// Leads to a build spot.
class TurretSpotSubtask : public BaseSubtask {
public:
    TurretSpotSubtask(const std::string& taskId, Ref<TurretBuildSpotTaskObject> spot)
        : BaseSubtask({taskId, "", nullptr}), spot(std::move(spot)) {}
    void Hint(TaskHintType type) override;

protected:
    Ref<TurretBuildSpotTaskObject> spot;  // none when it isn't in the scene
};

/// Have a turret built there, and claim it.
class TurretBuildSubtask final : public TurretSpotSubtask {
public:
    using TurretSpotSubtask::TurretSpotSubtask;
    bool CanAutoComplete() override;

private:
    void Initialize() override;
};

/// So many upgrades.
class TurretUpgradeSubtask final : public TurretSpotSubtask {
public:
    TurretUpgradeSubtask(const std::string& taskId, Ref<TurretBuildSpotTaskObject> spot, int targetUpgradeLevel)
        : TurretSpotSubtask(taskId, std::move(spot)), _targetUpgradeLevel(targetUpgradeLevel) {}
    bool CanAutoComplete() override;

private:
    void Initialize() override;
    int _targetUpgradeLevel;
};

class TurretSpotTask final : public StagedTask {
public:
    TurretSpotTask(std::string id, TaskInfo info, const Ptr<TurretSpotSubtask>& step);
};

class TurretBuildTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    std::string _spotId;
    DECLARE_REFLECTION(TurretBuildTaskData, TaskData)
};
class TurretUpgradeTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    std::string _spotId;
    int _targetUpgradeLevel = 1;
    DECLARE_REFLECTION(TurretUpgradeTaskData, TaskData)
};

}  // namespace game
