#pragma once

#include "game/tasks/TaskInfo.h"

namespace game {

enum class TaskHintType;

/// Shows the player where to go, by a HintRequest.
class ITaskHintProvider {
public:
    virtual ~ITaskHintProvider() = default;
    virtual void Hint(TaskHintType type) = 0;
};

/// One task of the chain while it runs. It is started once; if it is done already, it completes inside Start.
class ITask : public ITaskHintProvider {
public:
    virtual const std::string& ID() const = 0;
    virtual const TaskInfo& Info() const = 0;
    virtual bool IsCompleted() const = 0;
    virtual int GetCurrentProgress() const = 0;
    virtual int GetTargetProgress() const = 0;

    virtual void Start() = 0;
    /// `isAutoComplete`: it was done already when it began. Whether she knew of it is up to ITaskProvider.
    virtual void Complete(bool isAutoComplete) = 0;
    /// Lets go of the scene, also in the middle of the task. Nothing is raised. May be called again.
    virtual void Dispose() = 0;

    // Whether it is done already when it begins.
    Event<ITask&, bool> OnStart;
    Event<ITask&, bool> OnComplete;
    Event<ITask&> OnProgress;
};

/// Makes tasks out of what designers give, with the services of the running scene.
class ITaskFactory {
public:
    virtual ~ITaskFactory() = default;
    virtual Ptr<ITask> CreateTask(const class TaskData& taskData) = 0;
};

}  // namespace game
