#pragma once

#include "engine/navigation/Path.h"
#include "game/core/BaseController.h"
#include "game/tasks/TaskEvents.h"

namespace game {

class WayPoint;

/// While it is looped, one trail follows the other: each leads from where the hero stands by then.
class WayPointerModel final : public BaseModel {
public:
    bool IsActivate = true;  // else no start counts
    bool IsLooped = false;

    Event<Ref<Transform>> OnStartLoop;
    /// Another target takes the place of the present one.
    void CallStartLoopEvent(const Ref<Transform>& target);
    Event<> OnCompleteLoop;
    void CallCompleteLoopEvent();
    void SetAsActivate() { IsActivate = true; }
    void SetAsDeactivate() { IsActivate = false; }

    Event<const Path&> OnPathCompleted;
    void CallPathCompletedEvent(const Path& path) { OnPathCompleted(path); }
    /// The last mark has vanished.
    Event<> OnPathShowCompleted;
    void CallPathShowCompletedEvent() { OnPathShowCompleted(); }

    /// None if there is none left.
    Query<Ref<WayPoint>> OnPointRequest;
    Ref<WayPoint> CallPointRequestEvent() const { return OnPointRequest(); }
    Event<Ref<WayPoint>> OnPointReturn;
    void CallPointReturnEvent(const Ref<WayPoint>& point) { OnPointReturn(point); }
};

class WayPointerView : public Initiable<WayPointerModel> {};

/// Shows the player the way to wherever the present task leads: a trail of marks on the ground that runs again and
/// again. Others steer it by the events in TaskEvents::WayPoint.
class WayPointerController final : public BaseController<WayPointerModel, WayPointerView> {
public:
    WayPointerModel& Model() { return model; }

    DECLARE_REFLECTION(WayPointerController, ControllerBase)

protected:
    void OnControllerEnable() override;

private:
    void StartLoop(const TaskEvents::WayPoint::OnStartLoop& event) { model.CallStartLoopEvent(event.Target); }
    void StopLoop() { model.CallCompleteLoopEvent(); }
    void ActivateLoop();
    void StopAndDeactivateLoop();
};

class WayPointerInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;
    void FillUnset() override;
    DECLARE_REFLECTION(WayPointerInstaller)

private:
    Ref<WayPointerController> _wayPointer;
};

}  // namespace game
