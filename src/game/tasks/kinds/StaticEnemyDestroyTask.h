#pragma once

#include "game/tasks/TaskData.h"

namespace game {

/// Break an enemy that stands still. One that isn't in the scene counts as broken.
class StaticEnemyDestroyTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    std::string _staticEnemyObjectID;
    DECLARE_REFLECTION(StaticEnemyDestroyTaskData, TaskData)
};

}  // namespace game
