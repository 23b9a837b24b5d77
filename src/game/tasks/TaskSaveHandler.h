#pragma once

#include "engine/data/OrderedSet.h"
#include "game/save/ISaveService.h"

namespace game {

class TaskPool;

struct TaskPoolSaveEntry {
    std::string PoolID;
    std::vector<std::string> SavedTaskIds;  // in the order of their completion
    REFLECT(TaskPoolSaveEntry, PoolID, SavedTaskIds)
};

struct TaskSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "TaskData";
    int GlobalTaskIndex = 1;
    std::vector<TaskPoolSaveEntry> TasksPoolSaves;
    std::vector<std::string> OwedRewardTaskIds;  // completed, but not paid yet
    std::string BegunTaskId;                     // the last that the player was asked to do
    std::string InterruptedTaskId;               // she was at it when new ones joined the chain before it
    std::vector<std::string> RepeatedTaskIds;    // done, but the third version asked for them once more
    REFLECT_DERIVED(TaskSaveData, RootSaveData, GlobalTaskIndex, TasksPoolSaves, OwedRewardTaskIds, BegunTaskId,
                    InterruptedTaskId, RepeatedTaskIds)
};

/// How far the player is in every chain of tasks. Each change is saved at once.
class TaskSaveHandler final : public Object {
public:
    explicit TaskSaveHandler(ISaveService& saveService);

    /// 1 in a new game, and one more with each completed task, also with one that is completed again.
    int GlobalTaskIndex() const { return _data.GlobalTaskIndex; }
    /// In any chain.
    bool IsTaskCompleted(std::string_view taskId) const { return _completed.contains(taskId); }
    std::vector<std::string> GetCompletedTasks(std::string_view poolId) const;

    /// Leads players of an earlier version back to the first task that joined the chain behind their backs, once. What
    /// they have done stays done: the task before it counts as the last one, and the chain leaves out the others.
    void ReturnToNewTasks(const TaskPool& pool);

    void SaveBegun(const std::string& taskId);
    /// Also when the game was closed since then.
    bool HasBegun(std::string_view taskId) const {
        return _data.BegunTaskId == taskId || _data.InterruptedTaskId == taskId;
    }
    void SaveTask(std::string_view poolId, const std::string& taskId, bool hasEarnedReward);
    const std::vector<std::string>& OwedRewards() const { return _data.OwedRewardTaskIds; }
    /// False if nothing was owed.
    bool SettleReward(std::string_view taskId);

    // For chains that aren't played one task after another

    void IncrementGlobalIndex();
    void RecordTaskGlobally(std::string_view poolId, const std::string& taskId);

private:
    static constexpr int CurrentVersion = 4;
    void ForgetWaiting();
    /// False if it was there.
    bool AddTo(std::string_view poolId, const std::string& taskId);
    void Save();

    ISaveService& _saveService;
    TaskSaveData _data;
    bool _isFromEarlierVersion = false;
    /// Hundreds of objects ask when a scene opens.
    OrderedSet<std::string> _completed;
};

}  // namespace game
