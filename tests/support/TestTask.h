#pragma once

#include "game/tasks/ITask.h"
#include "game/tasks/TaskData.h"

namespace game {

/// A task that others only ask about: it has an id, and isn't played.
class TestTask final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container&) const override { return nullptr; }
    REFLECT_DERIVED(TestTask, TaskData)
};

}  // namespace game
