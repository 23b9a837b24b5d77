#pragma once

#include "engine/data/OrderedMap.h"

namespace game {

/// All tasks of the game by their id.
class TaskDatabase {
public:
    /// Of equal ids the first counts.
    explicit TaskDatabase(const std::vector<Ptr<TaskData>>& tasks);
    /// Null for an unknown id.
    const TaskData* GetTaskData(std::string_view taskId) const;

private:
    OrderedMap<std::string, Ptr<TaskData>> _tasks;
};

}  // namespace game
