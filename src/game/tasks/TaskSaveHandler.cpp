#include "game/tasks/TaskSaveHandler.h"

#include "game/tasks/TaskData.h"
#include "game/tasks/TaskPool.h"

namespace game {

TaskSaveHandler::TaskSaveHandler(ISaveService& saveService)
    : _saveService(saveService), _data(saveService.Load<TaskSaveData>(TaskSaveData::SaveKey)) {
    _isFromEarlierVersion = _data.Version < CurrentVersion && !_data.TasksPoolSaves.empty();
    if (_isFromEarlierVersion && _data.Version < 2) ForgetWaiting();
    for (const TaskPoolSaveEntry& pool : _data.TasksPoolSaves) {
        for (const std::string& taskId : pool.SavedTaskIds) _completed.insert(taskId);
    }
}

/// The first version counted what players did while they waited for new tasks.
void TaskSaveHandler::ForgetWaiting() {
    const auto waiting = std::ranges::find(_data.TasksPoolSaves, "TaskPool_ComingSoon", &TaskPoolSaveEntry::PoolID);
    if (waiting == _data.TasksPoolSaves.end()) return;
    _data.GlobalTaskIndex = std::max(0, _data.GlobalTaskIndex - static_cast<int>(waiting->SavedTaskIds.size()));
    _data.TasksPoolSaves.erase(waiting);
}

void TaskSaveHandler::ReturnToNewTasks(const TaskPool& pool) {
    if (!_isFromEarlierVersion) return;
    const auto saved = std::ranges::find(_data.TasksPoolSaves, pool.ID(), &TaskPoolSaveEntry::PoolID);
    if (saved == _data.TasksPoolSaves.end()) return;
    int next = 0;
    for (; next < pool.TasksCount(); ++next) {
        const Ptr<TaskData> task = pool.GetTaskData(next);
        if (task && !IsTaskCompleted(task->Id())) break;
    }
    const auto isAhead = [&](const std::string& taskId) { return pool.GetTaskIndex(taskId) > next; };
    std::vector<std::string>& done = saved->SavedTaskIds;
    const auto ahead = std::ranges::stable_partition(done, std::not_fn(isAhead));
    _data.GlobalTaskIndex -= static_cast<int>(ahead.size());
    for (const std::string& taskId : ahead) _completed.erase(taskId);
    _data.RepeatedTaskIds.insert(_data.RepeatedTaskIds.end(), ahead.begin(), ahead.end());
    done.erase(ahead.begin(), ahead.end());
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
    ++_data.GlobalTaskIndex;
    const bool wasPaid = std::erase(_data.RepeatedTaskIds, taskId) > 0;
    if (hasEarnedReward && !wasPaid) _data.OwedRewardTaskIds.push_back(taskId);
    Save();
}

bool TaskSaveHandler::SettleReward(std::string_view taskId) {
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
