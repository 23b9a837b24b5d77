/*
 * Switches objects, plays a clip or fires designers' events in a scene when tasks end, and
 * TaskActions also when its task begins. Construct hands over the provider first. On waking or
 * starting, a task that is done already leads to the later state or to nothing, and an open one to
 * a registered callback. OnDestroy takes back what was registered.
 */
#include "game/tasks/TaskSceneObjects.h"

#include "engine/animation/ClipPlayer.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskData.h"

namespace game {

DEFINE_REFLECTION(ActiveAfterTaskComponent, NoBase, _disableOnAwake, AS(_activeAfterTaskHelper, "ActiveAfterTask"))
REGISTER_TYPE(ActiveAfterTaskComponent);
DEFINE_REFLECTION(AfterTaskRule, NoBase, TaskData, IsActive, TargetTransform)
DEFINE_REFLECTION(TaskActivator, NoBase, _afterTaskRules, _disableObjectsOnInit)
REGISTER_TYPE(TaskActivator);
DEFINE_REFLECTION(TaskAnimatorActivator, NoBase, _animator, _taskData)
REGISTER_TYPE(TaskAnimatorActivator);
DEFINE_REFLECTION(TaskActions, NoBase, _taskData, _onStart, _onComplete, _onCompleteRestart)
REGISTER_TYPE(TaskActions);

// ---- ActiveAfterTaskComponent

void ActiveAfterTaskComponent::OnWake() {
    // Init has to come first, since the next line asks the helper for its state.
    _activeAfterTaskHelper.Init(*_taskProvider, Bind<&ActiveAfterTaskComponent::Activate>(this));
    if (_disableOnAwake && !_activeAfterTaskHelper.IsActive()) Owner().SetActive(false);
}
void ActiveAfterTaskComponent::OnDestroy() { _activeAfterTaskHelper.Dispose(); }
void ActiveAfterTaskComponent::Activate() { Owner().SetActive(true); }

// ---- TaskActivator

void TaskActivator::Construct(ITaskProvider& taskProvider) {
    _taskProvider = &taskProvider;
    if (_disableObjectsOnInit) BuildAndBind();
}

void TaskActivator::BuildAndBind() {
    // Both Construct and OnWake can lead here. The first call does the work, so that no rule is
    // registered twice.
    if (std::exchange(_bound, true)) return;
    for (const AfterTaskRule& rule : _afterTaskRules) {
        if (!rule.TaskData) continue;
        if (_taskProvider->IsTaskCompleted(rule.TaskData->Id())) {
            SetTarget(rule, rule.IsActive);
            continue;
        }
        // With IsActive true the target is hidden now and shown at the end of the task; with false
        // it is the other way round.
        if (_disableObjectsOnInit) SetTarget(rule, !rule.IsActive);
        // The callback holds its own copy of the rule. The same callback goes into _waiting,
        // because OnDestroy needs it to remove the registration.
        const Callback apply = Bind(this, [this, rule] { SetTarget(rule, rule.IsActive); });
        _taskProvider->AddOnTaskCompleteAction(rule.TaskData->Id(), apply, true);
        _waiting.emplace_back(rule.TaskData->Id(), apply);
    }
}

void TaskActivator::SetTarget(const AfterTaskRule& rule, bool isActive) {
    // A target that was chosen but is gone by now fits neither branch, so the activator's own
    // object isn't switched in its place.
    if (rule.TargetTransform) {
        rule.TargetTransform->Owner().SetActive(isActive);
    } else if (!rule.TargetTransform.IsSet()) {
        Owner().SetActive(isActive);
    }
}

void TaskActivator::OnDestroy() {
    for (const auto& [task, apply] : _waiting) _taskProvider->RemoveOnTaskCompleteAction(task, apply);
}

// ---- TaskAnimatorActivator

void TaskAnimatorActivator::OnStart() {
    if (!_taskData || _taskProvider->IsTaskCompleted(_taskData->Id())) return SetEnabled(false);
    _taskProvider->AddOnTaskCompleteAction(_taskData->Id(), Bind<&TaskAnimatorActivator::Play>(this), true);
}

void TaskAnimatorActivator::Play() {
    if (_animator) {
        _animator->SetEnabled(true);
        _animator->Stop();
        _animator->Play();
    }
    SetEnabled(false);
}

void TaskAnimatorActivator::OnDestroy() {
    if (!_taskData) return;
    // A second Bind of the same method and object stands for the one from OnStart, so no handle is
    // kept.
    _taskProvider->RemoveOnTaskCompleteAction(_taskData->Id(), Bind<&TaskAnimatorActivator::Play>(this));
}

// ---- TaskActions

void TaskActions::OnStart() {
    if (!_taskData) return;
    // Nothing is subscribed in this case, so _onStart and _onComplete stay silent for as long as
    // the component lives.
    if (_taskProvider->IsTaskCompleted(_taskData->Id())) return Run(_onCompleteRestart);
    _subscriptions.Add(_taskProvider->OnTaskStart, Bind<&TaskActions::HandleStart>(this));
    _subscriptions.Add(_taskProvider->OnTaskComplete, Bind<&TaskActions::HandleComplete>(this));
}

void TaskActions::HandleStart(ITask& task, bool) {
    if (task.ID() == _taskData->Id()) Run(_onStart);
}

void TaskActions::HandleComplete(ITask& task, bool) {
    if (task.ID() != _taskData->Id()) return;
    Run(_onComplete);
    _subscriptions.Clear();
}

void TaskActions::Run(const std::vector<DelayedEvent>& events) {
    // All delays count from this moment: events with 0 and 2 seconds are two seconds apart,
    // whatever their order. The closures refer to elements of the member lists, so these mustn't
    // change while a call is due.
    for (const DelayedEvent& event : events) {
        // Bound to this: what is still due goes with the scene.
        DelayedCall(event.Delay, Bind(this, [&event] { Invoke(event.Event); }));
    }
}

}  // namespace game
