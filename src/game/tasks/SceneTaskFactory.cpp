/*
 * Lets each task's data build its running task from the scene's container.
 */
#include "game/tasks/SceneTaskFactory.h"

#include "game/tasks/TaskData.h"

namespace game {

Ptr<ITask> SceneTaskFactory::CreateTask(const TaskData& taskData) { return taskData.CreateTask(_sceneContainer); }

}  // namespace game
