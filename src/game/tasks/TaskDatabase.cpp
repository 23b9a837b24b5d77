/*
 * Indexes the tasks by id once, when it is made. Entries without an id and duplicates are logged
 * and left out, and the rest stay usable.
 */
#include "game/tasks/TaskDatabase.h"

#include "game/tasks/TaskData.h"

namespace game {

TaskDatabase::TaskDatabase(const std::vector<Ptr<TaskData>>& tasks) {
    for (const Ptr<TaskData>& task : tasks) {
        if (!task || task->Id().empty()) {
            Log::Error("[TaskDatabase] task '" + std::string(task ? task->Name() : "<null>") + "' has no ID");
        } else if (!_tasks.try_emplace(task->Id(), task).second) {
            Log::Error("[TaskDatabase] duplicate task key '" + task->Id() + "' detected! Attempting to add task '" +
                       std::string(task->Name()) + "'. Skipping duplicate.");
        }
    }
}

const TaskData* TaskDatabase::GetTaskData(std::string_view taskId) const {
    // The database keeps the task alive, so the plain pointer is only borrowed from it.
    const auto found = _tasks.find(taskId);
    return found == _tasks.end() ? nullptr : found->second.Get();
}

}  // namespace game
