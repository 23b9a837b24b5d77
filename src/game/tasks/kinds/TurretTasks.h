#pragma once

#include "game/tasks/TaskData.h"

namespace game {

/// Have a turret built on a spot.
class TurretBuildTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    std::string _spotId;
    bool _isAnySpotEnough = false;  // it leads to this one, but who builds elsewhere has done it too
    DECLARE_REFLECTION(TurretBuildTaskData, TaskData)
};

/// Have the one that stands there improved so often.
class TurretUpgradeTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    std::string _spotId;
    int _targetUpgradeLevel = 1;
    bool _isAnySpotEnough = false;
    DECLARE_REFLECTION(TurretUpgradeTaskData, TaskData)
};

/// Have a whole kind improved. Levels are counted as they are shown, from 1.
class GlobalTurretUpgradeTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    Ptr<BaseTurretData> _turretData;
    int _targetUpgradeLevel = 1;
    DECLARE_REFLECTION(GlobalTurretUpgradeTaskData, TaskData)
};

}  // namespace game
