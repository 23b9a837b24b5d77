#pragma once

#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/ITaskProviderUpdater.h"
#include "game/tasks/TaskData.h"

// For features that do something when certain tasks begin or end, each with what designers chose for it:
//
//   class DialogueTaskTriggerServiceConfig final : public BaseTaskTriggerConfig<DialogueTaskInteractionData> { ... };
//   class DialogueTaskTriggerService final : public BaseTaskTriggerService<DialogueTaskInteractionData> { ... };

namespace game {

template <class TData>
struct BaseTaskTriggerCell {
    Ptr<::game::TaskData> TaskData;
    TData Data;
    REFLECT(BaseTaskTriggerCell, TaskData, Data)
};

/// By the task's id.
template <class TData>
using TaskTriggerMap = std::map<std::string, TData, std::less<>>;

template <class TData>
class BaseTaskTriggerConfig : public Asset {
public:
    /// Of several entries for a task the last one counts.
    TaskTriggerMap<TData> BuildMap() const {
        TaskTriggerMap<TData> map;
        for (const BaseTaskTriggerCell<TData>& entry : _entries) {
            if (entry.TaskData) map.insert_or_assign(entry.TaskData->Id(), entry.Data);
        }
        return map;
    }

private:
    std::vector<BaseTaskTriggerCell<TData>> _entries;

public:
    REFLECT(BaseTaskTriggerConfig, _entries)
};

/// Follows whichever chain of tasks counts in the present scene.
template <class TData>
class BaseTaskTriggerService : public Object {
public:
    explicit BaseTaskTriggerService(ITaskProviderUpdater& taskProviderUpdater)
        : _taskProviderUpdater(taskProviderUpdater) {}

    void Initialize() {
        _taskDataMap = BuildConfig();
        _updates.Clear();
        _updates.Add(_taskProviderUpdater.OnProviderChanged, Bind<&BaseTaskTriggerService::Follow>(this));
        Follow(_taskProviderUpdater.Current());
    }

protected:
    /// Normally the map of the configuration.
    virtual TaskTriggerMap<TData> BuildConfig() const = 0;
    /// With `isUnseen` she had done it before anybody asked, and its end follows at once.
    virtual void OnTaskStarted(ITask& task, const TData& data, bool isUnseen) = 0;
    virtual void OnTaskCompleted(ITask& task, const TData& data) = 0;

private:
    void Follow(ITaskProvider& provider) {
        _tasks.Clear();
        _tasks.Add(provider.OnTaskStart, Bind<&BaseTaskTriggerService::HandleStart>(this));
        _tasks.Add(provider.OnTaskComplete, Bind<&BaseTaskTriggerService::HandleComplete>(this));
    }
    void HandleStart(ITask& task, bool isUnseen) {
        if (const TData* data = Find(task)) OnTaskStarted(task, *data, isUnseen);
    }
    void HandleComplete(ITask& task, bool /*isUnseen*/) {
        if (const TData* data = Find(task)) OnTaskCompleted(task, *data);
    }
    const TData* Find(const ITask& task) const {
        const auto entry = _taskDataMap.find(task.ID());
        return entry == _taskDataMap.end() ? nullptr : &entry->second;
    }

    ITaskProviderUpdater& _taskProviderUpdater;
    TaskTriggerMap<TData> _taskDataMap;
    Subscriptions _updates;
    Subscriptions _tasks;
};

}  // namespace game
