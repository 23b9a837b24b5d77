/*
 * Finds the tasks of a chain by position, and positions by id through an index that OnLoaded
 * builds.
 */
#include "game/tasks/TaskPool.h"

#include "game/tasks/TaskData.h"

namespace game {

DEFINE_REFLECTION(TaskPool, NoBase, _id, _fallbackTaskData, _continuationPool, _tasks)
REGISTER_TYPE(TaskPool);

void TaskPool::OnLoaded() {
    _indexById.clear();
    for (int index = 0; index < TasksCount(); ++index) {
        // Empty slots and tasks without an id keep their position, but GetTaskIndex can't find
        // them.
        if (!_tasks[index] || _tasks[index]->Id().empty()) continue;
        const std::string& id = _tasks[index]->Id();
        // With ids a, b, a the index holds a at 0 and b at 1; position 2 is logged.
        if (_indexById.try_emplace(id, index).second) continue;
        Log::Error("TaskPool '" + _id + "' has duplicate task id '" + id + "' (index " + std::to_string(index) +
                   "). Keeping first.");
    }
}

Ptr<TaskData> TaskPool::GetTaskData(int index) const { return IsValidTaskIndex(index) ? _tasks[index] : nullptr; }

int TaskPool::GetTaskIndex(std::string_view taskId) const {
    const auto found = _indexById.find(taskId);
    return found == _indexById.end() ? -1 : found->second;
}

}  // namespace game
