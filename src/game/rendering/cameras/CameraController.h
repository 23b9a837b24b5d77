#pragma once

#include "engine/events/Event.h"
#include "engine/math/Quaternion.h"
#include "game/core/BaseController.h"

#include <vector>

namespace engine {
class VirtualCamera;
}

namespace game {

/// What a rig is asked for, told to its views.
class CameraModel final : public BaseModel {
public:
    /// Fly there. Reversed: come back by itself after a while.
    Event<Ref<Transform>, bool> OnObjectObserve;
    void CallObjectObserveEvent(const Ref<Transform>& target, bool isReversed) { OnObjectObserve(target, isReversed); }
    /// The same along several places, in their order.
    Event<std::vector<Ref<Transform>>, bool> OnObjectsGroupObserve;
    void CallObjectsGroupObserveEvent(const std::vector<Ref<Transform>>& targets, bool isReversed) {
        OnObjectsGroupObserve(targets, isReversed);
    }
    /// Stay a while and come back.
    Event<> OnObjectObserveReverse;
    void CallObjectObserveReverseEvent() { OnObjectObserveReverse(); }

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

    /// Ends with TaskEvents.Observe.OnTaskObserveComplete once the camera is back with the hero, also when there is
    /// nothing to see.
    void ObserveObject(const Ref<Transform>& target, bool isReversed) {
        model.CallObjectObserveEvent(target, isReversed);
    }
    void ObserveObjectsGroup(const std::vector<Ref<Transform>>& targets, bool isReversed) {
        model.CallObjectsGroupObserveEvent(targets, isReversed);
    }
    void SetAt(Vector3 position, Quaternion rotation) { model.CallSetAtEvent(position, rotation); }
    void FOVIn(float fov, bool isTemporary, float duration) { model.CallFOVInEvent(fov, isTemporary, duration); }
    void FOVOut() { model.CallFOVOutEvent(); }

    DECLARE_REFLECTION(CameraController, ControllerBase)

private:
    Ref<VirtualCamera> _camera;
};

}  // namespace game
