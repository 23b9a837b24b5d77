#pragma once

#include "engine/data/OrderedMap.h"

namespace game {

/// A chain of tasks in the order in which the player gets them.
class TaskPool final : public Asset {
public:
    /// Keys the progress in saves.
    const std::string& ID() const { return _id; }
    int TasksCount() const { return static_cast<int>(_tasks.size()); }
    bool IsValidTaskIndex(int index) const { return index >= 0 && index < TasksCount(); }
    /// None outside the chain.
    Ptr<TaskData> GetTaskData(int index) const;
    /// -1 for a task that isn't in it.
    int GetTaskIndex(std::string_view taskId) const;

    /// For players who have done all.
    const Ptr<TaskData>& GetFallbackTaskData() const { return _fallbackTaskData; }
    /// Goes on where this one ends.
    const Ptr<TaskPool>& ContinuationPool() const { return _continuationPool; }

    void OnLoaded() override;

private:
    std::string _id;
    Ptr<TaskData> _fallbackTaskData;
    Ptr<TaskPool> _continuationPool;
    std::vector<Ptr<TaskData>> _tasks;
    OrderedMap<std::string, int> _indexById;
    DECLARE_REFLECTION(TaskPool)
};

}  // namespace game
