#pragma once

#include "game/tasks/ITask.h"

namespace game {

/// Makes tasks with what the scene binds.
class SceneTaskFactory final : public Object, public ITaskFactory {
public:
    explicit SceneTaskFactory(Container& sceneContainer) : _sceneContainer(sceneContainer) {}
    Ptr<ITask> CreateTask(const TaskData& taskData) override;

private:
    Container& _sceneContainer;
};

}  // namespace game
