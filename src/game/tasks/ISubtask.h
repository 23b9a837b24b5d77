#pragma once

#include "game/tasks/ITask.h"

namespace game {

/// One step of a task: something that the game can watch the player do.
class ISubtask : public ITaskHintProvider {
public:
    virtual const TaskInfo& Info() const = 0;
    virtual int CurrentProgress() const = 0;
    virtual int TargetProgress() const = 0;
    /// Can become false again, when the progress falls.
    virtual bool IsComplete() const = 0;
    /// Out of saves and the state of the game: asked before Start.
    virtual bool CanAutoComplete() = 0;

    virtual void Start() = 0;
    /// It is the step that the player should take now.
    virtual void Select() = 0;
    /// Hears nothing any more. May be called again, and without Start.
    virtual void Dispose() = 0;

    Event<ISubtask&> OnStart;
    Event<ISubtask&> OnProgress;
    Event<ISubtask&> OnComplete;
};

/// The steps of a task that can be taken now. None before its first stage.
class ISubtasksProvider {
public:
    virtual ~ISubtasksProvider() = default;
    virtual const std::vector<Ptr<ISubtask>>& Subtasks() const = 0;
};

// What a step can be besides. The task window chooses a row by these, panels of stations ask them what is needed.

/// Has a row in the task window.
class IDisplayableSubtask {
public:
    virtual ~IDisplayableSubtask() = default;
};
class ICounterSubtask : public IDisplayableSubtask {
public:
    virtual int LeftProgress() const = 0;
};
/// Ends with taking what was made.
class IClaimSubtask : public IDisplayableSubtask {};
/// Asks for a better tool first.
class IToolRequirementSubtask : public IDisplayableSubtask {};
class ITimerSubtask : public IDisplayableSubtask {
public:
    /// None until it runs.
    virtual Ref<ITimer> Timer() const = 0;
    Event<ITimerSubtask&> OnTimerInitialized;
};

/// Also a task without steps.
class IResourceSubtask {
public:
    virtual ~IResourceSubtask() = default;
    virtual Ptr<ResourceData> Resource() const = 0;
    virtual bool HasMissingResource() const = 0;
    virtual int MissingAmount() const = 0;
};
class ICraftCountSubtask {
public:
    virtual ~ICraftCountSubtask() = default;
    virtual const std::string& CraftId() const = 0;
    virtual int RequiredCraftCount() const = 0;
};

}  // namespace game
