#pragma once

#include "game/tasks/ITask.h"

namespace game {

class TaskLocationsConfig;
class TaskPool;
class TaskSaveHandler;

/// Plays a location's chain: one task after another, from where the player left off. Where a chain ends, the one that
/// continues it goes on; after the last one its fallback task stays.
class TaskProgressHandler final : public Object {
public:
    TaskProgressHandler(TaskSaveHandler& saveHandler, Ptr<TaskLocationsConfig> locationsConfig)
        : _saveHandler(saveHandler), _locationsConfig(std::move(locationsConfig)) {}

    /// In place of what is played. Throws for a location without a chain.
    void Setup(std::string locationId, Ref<ITaskFactory> taskFactory);
    /// Lets go of the running task without completing it.
    void Teardown();

    ITask* CurrentTask() const { return _currentTask.Get(); }
    // As ITaskProvider tells it.
    Event<ITask&, bool> OnTaskStart;
    /// It is saved already.
    Event<ITask&, bool> OnTaskComplete;

private:
    /// A task, or none, and whether it is the chain's next one and not a stopgap.
    struct Choice {
        Ptr<TaskData> Data;
        bool IsNext = false;
    };
    Choice ChooseTask();
    Ptr<TaskData> LeadToLocationOf(const TaskData& task) const;
    Task<> StartLater(Ptr<TaskData> taskData, int frames, CancelToken token);
    void StartTask(const Ptr<TaskData>& taskData);
    void HandleComplete(ITask& task, bool isAutoComplete);
    /// Done before anybody asked her for it.
    bool IsUnseen(const ITask& task, bool isAutoComplete) const;

    TaskSaveHandler& _saveHandler;
    Ptr<TaskLocationsConfig> _locationsConfig;
    std::string _locationId;
    Ref<ITaskFactory> _taskFactory;
    Ptr<TaskPool> _taskPool;  // changes where another one continues it
    Ptr<TaskData> _currentData;
    Ptr<ITask> _currentTask;
    CancelSource _start;
};

}  // namespace game
