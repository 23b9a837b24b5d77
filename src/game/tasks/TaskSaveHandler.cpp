/*
 * Keeps the record of completed tasks, as an ordered list per pool and over all pools in
 * _completed. The constructor loads it and starts adapting saves of earlier versions;
 * ReturnToNewTasks does the rest for a given pool. During play, AddTo changes both records
 * together and its callers write them with Save.
 */
#include "game/tasks/TaskSaveHandler.h"

#include "game/tasks/TaskData.h"
#include "game/tasks/TaskPool.h"

namespace game {

TaskSaveHandler::TaskSaveHandler(ISaveService& saveService)
    : _saveService(saveService), _data(saveService.Load<TaskSaveData>(TaskSaveData::SaveKey)) {
    // Remembered in a field, because Save raises the version in the data while ReturnToNewTasks
    // may still have to know.
    _isFromEarlierVersion = _data.Version < CurrentVersion && !_data.TasksPoolSaves.empty();
    if (_isFromEarlierVersion && _data.Version < 2) ForgetWaiting();
    // Runs after ForgetWaiting, so the entries it removed don't count as completed.
    for (const TaskPoolSaveEntry& pool : _data.TasksPoolSaves) {
        for (const std::string& taskId : pool.SavedTaskIds) _completed.insert(taskId);
    }
}

/// The first version counted what players did while they waited for new tasks.
void TaskSaveHandler::ForgetWaiting() {
    const auto waiting = std::ranges::find(_data.TasksPoolSaves, "TaskPool_ComingSoon", &TaskPoolSaveEntry::PoolID);
    if (waiting == _data.TasksPoolSaves.end()) return;
    // With an index of 7 and 3 tasks done while waiting, 4 remain; the index never falls below 0
    // here.
    _data.GlobalTaskIndex = std::max(0, _data.GlobalTaskIndex - static_cast<int>(waiting->SavedTaskIds.size()));
    _data.TasksPoolSaves.erase(waiting);
}

// Nothing is written here; the next Save stores the result.
void TaskSaveHandler::ReturnToNewTasks(const TaskPool& pool) {
    if (!_isFromEarlierVersion) return;
    for (const std::string& taskId : _data.RepeatedTaskIds) {
        // Only ids that AddTo really adds raise the index, so a task already in this pool's list
        // isn't counted again.
        if (pool.GetTaskIndex(taskId) >= 0 && AddTo(pool.ID(), taskId)) ++_data.GlobalTaskIndex;
    }
    std::erase_if(_data.RepeatedTaskIds, [this](const std::string& taskId) { return IsTaskCompleted(taskId); });

    const auto saved = std::ranges::find(_data.TasksPoolSaves, pool.ID(), &TaskPoolSaveEntry::PoolID);
    if (saved == _data.TasksPoolSaves.end() || saved->SavedTaskIds.empty()) return;
    std::string lastBefore;
    for (int i = 0; i < pool.TasksCount(); ++i) {
        const Ptr<TaskData> task = pool.GetTaskData(i);
        if (task && !IsTaskCompleted(task->Id())) break;
        if (task) lastBefore = task->Id();
    }
    if (lastBefore.empty()) {
        saved->PoolID += " (earlier)";  // what she did counts on, but the chain begins at its beginning
    } else {
        // NextIndex in TaskProgressHandler goes by the last saved id, so this one moves to the
        // end. In a chain a, n, b with a, b saved, the loop stops at n; the list becomes b, a, and
        // play goes on at n.
        std::erase(saved->SavedTaskIds, lastBefore);
        saved->SavedTaskIds.push_back(lastBefore);
    }
    if (!IsTaskCompleted(_data.BegunTaskId)) _data.InterruptedTaskId = _data.BegunTaskId;
}

std::vector<std::string> TaskSaveHandler::GetCompletedTasks(std::string_view poolId) const {
    const auto pool = std::ranges::find(_data.TasksPoolSaves, poolId, &TaskPoolSaveEntry::PoolID);
    return pool == _data.TasksPoolSaves.end() ? std::vector<std::string>() : pool->SavedTaskIds;
}

void TaskSaveHandler::SaveBegun(const std::string& taskId) {
    if (HasBegun(taskId)) return;
    _data.BegunTaskId = taskId;
    Save();
}

void TaskSaveHandler::SaveTask(std::string_view poolId, const std::string& taskId, bool hasEarnedReward) {
    AddTo(poolId, taskId);
    // Counts repeats too, whatever AddTo returned.
    ++_data.GlobalTaskIndex;
    if (_data.InterruptedTaskId == taskId) _data.InterruptedTaskId.clear();
    if (hasEarnedReward) _data.OwedRewardTaskIds.push_back(taskId);
    Save();
}

bool TaskSaveHandler::SettleReward(std::string_view taskId) {
    // Takes out one entry and saves before it says true, so each owed entry can be claimed once.
    const auto owed = std::ranges::find(_data.OwedRewardTaskIds, taskId);
    if (owed == _data.OwedRewardTaskIds.end()) return false;
    _data.OwedRewardTaskIds.erase(owed);
    Save();
    return true;
}

void TaskSaveHandler::IncrementGlobalIndex() {
    ++_data.GlobalTaskIndex;
    Save();
}

void TaskSaveHandler::RecordTaskGlobally(std::string_view poolId, const std::string& taskId) {
    if (!taskId.empty() && AddTo(poolId, taskId)) Save();
}

bool TaskSaveHandler::AddTo(std::string_view poolId, const std::string& taskId) {
    auto pool = std::ranges::find(_data.TasksPoolSaves, poolId, &TaskPoolSaveEntry::PoolID);
    if (pool == _data.TasksPoolSaves.end()) {
        // An insert may move the elements, so the iterator has to come from its result.
        pool = _data.TasksPoolSaves.insert(pool, {.PoolID = std::string(poolId), .SavedTaskIds = {}});
    }
    if (std::ranges::find(pool->SavedTaskIds, taskId) != pool->SavedTaskIds.end()) return false;
    pool->SavedTaskIds.push_back(taskId);
    _completed.insert(taskId);
    return true;
}

void TaskSaveHandler::Save() {
    _data.Version = CurrentVersion;
    _saveService.Save(TaskSaveData::SaveKey, _data);
}

}  // namespace game
