#pragma once

#include "game/guidance/IWaypointArbiter.h"
#include "game/tasks/hints/PointerVisibilityHandler.h"

namespace game {

class TaskDatabase;
enum class AutoHintSetting;
struct HintRequest;

/// Answers the hints that tasks and their steps ask for, as each task's data wants them: the camera flies there and the
/// thing glows, the trail leads there, arrows hang over what it is about.
class TaskHintHandler final : public Object {
public:
    TaskHintHandler(ITaskProvider& taskProvider, const TaskDatabase& taskDatabase, IWaypointArbiter& waypointArbiter,
                    IMessagingService& messagingService);
    void SetPlayer(Ref<PlayerCharacterController> player) { _player = std::move(player); }

private:
    void HandleRequest(const HintRequest& request);
    void RefreshPointers();
    void Apply(AutoHintSetting settings, WaypointClaimPriority priority, const Ref<ISceneTaskObject>& taskObject);
    void LeadOnWhenThere(const Ref<Transform>& place);
    /// Another step of the same task.
    void LeadOn(const Ref<ISceneTaskObject>& taskObject);
    void FlyTo(const Ref<ISceneTaskObject>& taskObject, bool canWait);
    /// The camera takes the stick away: only for what she hasn't been shown in this task, and doesn't stand before.
    bool IsNews(const Ref<Transform>& target);
    void ShowThings(const Ref<ISceneTaskObject>& taskObject) const;
    void HandleTaskComplete(ITask& task, bool isUnseen);
    void Forget();

    ITaskProvider& _taskProvider;
    const TaskDatabase& _taskDatabase;
    IWaypointArbiter& _waypointArbiter;
    Ref<PlayerCharacterController> _player;
    PointerVisibilityHandler _pointerVisibility;
    TimerHandle _delayedFlight;
    TimerHandle _arrival;  // where her press sent her
    Ptr<Object> _sight;    // what it asked the camera for
    std::vector<Ref<Transform>> _shown;
    Subscriptions _requests;
};

}  // namespace game
