/*
 * Turns hint requests into a camera flight, a path and arrows. HandleRequest drops requests for
 * tasks other than the current one, refreshes the list of things and then either applies the
 * task's settings or leads her on. FlyTo shows the things when the camera is there, or at once if
 * no flight is needed. The end of a task clears claims, arrows and all that is pending; unloading
 * a scene clears only what is pending or remembered.
 */
#include "game/tasks/hints/TaskHintHandler.h"

#include "game/core/SceneMessages.h"
#include "game/entities/character/CameraEvents.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/messaging/IMessagingService.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskData.h"
#include "game/tasks/TaskDatabase.h"
#include "game/tasks/TaskEvents.h"

namespace game {

namespace {
constexpr float ProgressHintDelay = 1.5f;
constexpr float ThereDistance = 1.5f;
}  // namespace

TaskHintHandler::TaskHintHandler(ITaskProvider& taskProvider, const TaskDatabase& taskDatabase,
                                 IWaypointArbiter& waypointArbiter, IMessagingService& messagingService)
    : _taskProvider(taskProvider), _taskDatabase(taskDatabase), _waypointArbiter(waypointArbiter) {
    _requests.Hear<HintRequest>(Bind<&TaskHintHandler::HandleRequest>(this));
    _requests.Hear<TaskEvents::Observe::OnTaskObserve>(Bind(this, [this] { _taskProvider.HintCurrentTask(); }));
    _requests.Add(taskProvider.OnTaskComplete, Bind<&TaskHintHandler::HandleTaskComplete>(this));
    messagingService.Subscribe<SceneUnloadingMessage>(Bind<&TaskHintHandler::Forget>(this),
                                                      SubscriptionType::Permanent);
}

void TaskHintHandler::HandleRequest(const HintRequest& request) {
    const ITask* task = _taskProvider.CurrentTask();
    if (!task || task->ID() != request.ID) return;  // of another chain, which has a handler of its own
    const TaskData* data = _taskDatabase.GetTaskData(request.ID);
    if (!request.TaskObject || !data) return;
    // Comes before the switch, since the arrows and the camera's fallback target are taken from
    // this list.
    RefreshPointers();
    switch (request.HintType) {
        case TaskHintType::Auto:
        case TaskHintType::Start:
            return Apply(data->AutoHintSettings(), WaypointClaimPriority::AutoTaskObject, request.TaskObject);
        case TaskHintType::Manual:
            return Apply(data->ManualHintSettings(), WaypointClaimPriority::ManualTaskObject, request.TaskObject);
        case TaskHintType::Progress:
            // The path changes at once and the camera follows 1.5 seconds later. LeadOn must come
            // first, as it cancels the previous delayed flight. The thing may be gone when the
            // time is up, so it is checked again.
            LeadOn(request.TaskObject);
            _delayedFlight = After(ProgressHintDelay, Bind(this, [this, taskObject = request.TaskObject] {
                                       if (taskObject) FlyTo(taskObject, true);
                                   }));
            return;
        case TaskHintType::Retarget:
            return LeadOn(request.TaskObject);
        case TaskHintType::None:
            return;
    }
}

void TaskHintHandler::RefreshPointers() {
    // The cast gives null both without a task and for one that isn't about several things; the
    // list is then emptied.
    const auto* provider = dynamic_cast<const IPointerTaskObjectsProvider*>(_taskProvider.CurrentTask());
    if (!provider) return _pointerVisibility.ClearObjects();
    // Without a player the distances are measured from the origin.
    _pointerVisibility.SetObjects(provider->GetPointerTaskObjects(), _player ? _player->GetPosition() : Vector3());
}

void TaskHintHandler::Apply(AutoHintSetting settings, WaypointClaimPriority priority,
                            const Ref<ISceneTaskObject>& taskObject) {
    // A press flies at once and even to a place she has seen, while automatic hints can wait and
    // skip it.
    const bool isPress = priority == WaypointClaimPriority::ManualTaskObject;
    if (Has(settings, AutoHintSetting::Camera)) FlyTo(taskObject, !isPress);
    if (Has(settings, AutoHintSetting::Path)) {
        _waypointArbiter.Claim(priority, taskObject->GetPathTarget());
        if (isPress) LeadOnWhenThere(taskObject->GetPathTarget());
    }
    if (Has(settings, AutoHintSetting::Pointer)) _pointerVisibility.ShowPointers();
}

/// What her press showed is done when she comes there, or when it is gone. She may need something else first.
void TaskHintHandler::LeadOnWhenThere(const Ref<Transform>& place) {
    // One place at a time is watched; a new press replaces the last.
    _arrival.Cancel();
    _arrival =
        Every(0.5, Bind(this, [this, place] {
                  // Looked at twice a second, and height doesn't count: at a distance of 2 the
                  // claim stays, at 1 it is released. A missing place or player also ends the
                  // watch, so the manual claim can't stay for good.
                  const bool isOnTheWay =
                      place && _player && HorizontalDistance(place->Position(), _player->GetPosition()) > ThereDistance;
                  if (isOnTheWay) return;
                  _arrival.Cancel();
                  _waypointArbiter.Release(WaypointClaimPriority::ManualTaskObject);
              }));
}

void TaskHintHandler::LeadOn(const Ref<ISceneTaskObject>& taskObject) {
    _delayedFlight.Cancel();
    // The automatic claim is made before the manual one is given up, so there is a path to follow
    // throughout.
    _waypointArbiter.Claim(WaypointClaimPriority::AutoTaskObject, taskObject->GetPathTarget());
    _waypointArbiter.Release(WaypointClaimPriority::ManualTaskObject);  // what her press showed is done
    _arrival.Cancel();
    _pointerVisibility.ShowPointers();
}

void TaskHintHandler::FlyTo(const Ref<ISceneTaskObject>& taskObject, bool canWait) {
    Ref<Transform> target = taskObject->GetCameraTarget();
    // If the thing has no camera target of its own, the nearest visible one serves.
    if (!target) target = _pointerVisibility.GetClosestCameraTarget();
    // IsNews is asked only for flights that can wait, because it also remembers the place. A press
    // therefore leaves no mark in _shown.
    if (!target || (canWait && !IsNews(target))) return ShowThings(taskObject);
    // The callback below is bound to this object, and replacing it lets go of the callbacks of
    // earlier flights. A press keeps the present one, so a flight that is still waiting can show
    // its things too.
    if (canWait || !_sight) _sight = New<Object>();
    EventHolder<CameraEvents::OnShowAsked>::CallEvent(
        {.Places = {target}, .CanWait = canWait, .WhenThere = Bind(_sight.Get(), [this, taskObject] {
                                                     ShowThings(taskObject);
                                                 })});
}

bool TaskHintHandler::IsNews(const Ref<Transform>& target) {
    constexpr float InSight = 7;
    const bool isInSight = _player && HorizontalDistance(target->Position(), _player->GetPosition()) < InSight;
    // A place 5 away is in sight and isn't remembered, so it can still be news once she is farther
    // off. One 9 away is news the first time and not the second.
    if (isInSight || std::ranges::count(_shown, target) > 0) return false;
    _shown.push_back(target);
    return true;
}

void TaskHintHandler::ShowThings(const Ref<ISceneTaskObject>& taskObject) const {
    _pointerVisibility.ShowAll(taskObject);
}

void TaskHintHandler::HandleTaskComplete(ITask&, bool isUnseen) {
    // A task that was done unseen had no hints to take back, and those now showing stay.
    if (isUnseen) return;
    _waypointArbiter.ReleaseAll();
    // Must come before Forget, which empties the list that the arrows are hidden by.
    _pointerVisibility.HidePointers();
    Forget();
}

// Drops timers, the pending flight's callback and the places already shown, so the same places
// count as news again. Claims on the path are left as they are.
void TaskHintHandler::Forget() {
    _delayedFlight.Cancel();
    _arrival.Cancel();
    _sight = nullptr;
    _shown.clear();
    _pointerVisibility.ClearObjects();
}

}  // namespace game
