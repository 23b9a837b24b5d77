#pragma once

#include "engine/data/EventList.h"
#include "game/tasks/ActiveAfterTaskHelper.h"

// Things of a scene that change when a task ends. In a scene that is opened later they stand in their later state.

namespace game {

/// Its object appears with the end of a task. The object is active in the scene's file, or it would never wake.
class ActiveAfterTaskComponent final : public Component {
public:
    void Construct(ITaskProvider& taskProvider) { _taskProvider = &taskProvider; }
    void OnWake() override;
    void OnDestroy() override;

private:
    void Activate();

    bool _disableOnAwake = true;
    ActiveAfterTaskHelper _activeAfterTaskHelper;
    ITaskProvider* _taskProvider = nullptr;
    DECLARE_REFLECTION(ActiveAfterTaskComponent)
};

struct AfterTaskRule {
    Ptr<::game::TaskData> TaskData;
    bool IsActive = true;            // shows its target when the task ends, or hides it
    Ref<Transform> TargetTransform;  // without it the object of the activator
    DECLARE_REFLECTION(AfterTaskRule)
};

/// Shows and hides objects when tasks end.
class TaskActivator final : public Component {
public:
    void Construct(ITaskProvider& taskProvider);
    void OnWake() override { BuildAndBind(); }
    void OnDestroy() override;

private:
    void BuildAndBind();
    void SetTarget(const AfterTaskRule& rule, bool isActive);

    std::vector<AfterTaskRule> _afterTaskRules;
    bool _disableObjectsOnInit = false;  // until a task ends, its targets are put into the opposite state
    std::vector<std::pair<std::string, Callback>> _waiting;  // for the end of a task
    ITaskProvider* _taskProvider = nullptr;
    bool _bound = false;
    DECLARE_REFLECTION(TaskActivator)
};

/// Plays the clip of its object when a task ends; not in scenes that are opened afterwards.
class TaskAnimatorActivator final : public Component {
public:
    void Construct(ITaskProvider& taskProvider) { _taskProvider = &taskProvider; }
    void OnStart() override;
    void OnDestroy() override;

private:
    void Play();

    Ref<ClipPlayer> _animator;
    Ptr<TaskData> _taskData;
    ITaskProvider* _taskProvider = nullptr;
    DECLARE_REFLECTION(TaskAnimatorActivator)
};

struct DelayedEvent {
    float Delay = 0;  // seconds
    EventList Event;
    REFLECT(DelayedEvent, Delay, Event)
};

/// What designers let happen when a task begins and ends, and in scenes that are opened after its end.
class TaskActions final : public Component {
public:
    void Construct(ITaskProvider& taskProvider) { _taskProvider = &taskProvider; }
    void OnStart() override;
    void OnDestroy() override { _subscriptions.Clear(); }

private:
    void HandleStart(ITask& task, bool isUnseen);
    void HandleComplete(ITask& task, bool isUnseen);
    void Run(const std::vector<DelayedEvent>& events);

    Ptr<TaskData> _taskData;
    std::vector<DelayedEvent> _onStart;
    std::vector<DelayedEvent> _onComplete;
    std::vector<DelayedEvent> _onCompleteRestart;
    ITaskProvider* _taskProvider = nullptr;
    Subscriptions _subscriptions;
    DECLARE_REFLECTION(TaskActions)
};

}  // namespace game
