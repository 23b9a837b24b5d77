#pragma once

#include "game/core/BaseController.h"

namespace game {

/// What a rig is asked for, told to its views.
class CameraModel final : public BaseModel {
public:
    /// Fly there, along all of them in their order, so many times as fast as usual.
    Event<const std::vector<Ref<Transform>>&, float> OnObserve;
    Event<> OnArrived;
    /// Stay a while and come back.
    Event<> OnReturn;
    /// Back with the hero. It comes in any case.
    Event<> OnReturned;

    Event<Vector3, Quaternion> OnSetAt;
    void CallSetAtEvent(Vector3 position, Quaternion rotation) { OnSetAt(position, rotation); }

    /// Another angle of view; a temporary one goes back after so many seconds.
    Event<float, bool, float> OnFOVIn;
    void CallFOVInEvent(float fov, bool isTemporary, float duration) { OnFOVIn(fov, isTemporary, duration); }
    Event<> OnFOVOut;
    void CallFOVOutEvent() { OnFOVOut(); }

    /// The player looks through this rig.
    bool IsActive = false;
    Event<> OnActivated;
    void SetActive(bool isActive);
};

class CameraView : public Initiable<CameraModel> {};

/// One of the places from which a scene is seen: a virtual camera with views that move it. The camera's states decide
/// which rig is live, and the brain flies from one to the next.
class CameraController final : public BaseController<CameraModel, CameraView> {
public:
    const Ref<VirtualCamera>& Camera() const { return _camera; }

    void SetAsActivate();
    void SetAsDeactivate();

    CameraModel& Model() { return model; }
    void SetAt(Vector3 position, Quaternion rotation) { model.CallSetAtEvent(position, rotation); }
    void FOVIn(float fov, bool isTemporary, float duration) { model.CallFOVInEvent(fov, isTemporary, duration); }
    void FOVOut() { model.CallFOVOutEvent(); }

    DECLARE_REFLECTION(CameraController, ControllerBase)

private:
    Ref<VirtualCamera> _camera;
};

}  // namespace game
