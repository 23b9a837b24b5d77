/*
 * Copies the rotation of the brain's output camera to its object again and again, in a routine
 * that runs while the component is enabled.
 */
#include "game/rendering/cameras/CameraFocuser.h"

#include "engine/cameras/CameraBrain.h"

namespace game {

REGISTER_TYPE(CameraFocuser);

void CameraFocuser::OnStart() {
    if (!_isReversed) return;
    // The half turn goes to the children, because Track overwrites the rotation of the object
    // itself.
    for (const Ref<SceneObject>& child : Owner().Children()) child->Transform().Rotate({0, 180, 0});
}
void CameraFocuser::OnEnable() { _tracking = StartRoutine(Track()); }

Routine CameraFocuser::Track() {
    const FramePoint point = _usePhysicsMode ? FramePoint::BeforeDrawing : FramePoint::AfterLate;
    while (true) {
        const Ref<CameraBrain>& brain = _cameraContainer.CameraBrain;
        const Ref<Camera> camera = brain ? brain->OutputCamera() : nullptr;
        // Without a brain or camera the object keeps its last rotation, and the next round tries
        // again.
        if (camera) Owner().Transform().SetRotation(camera->Owner().Transform().Rotation());
        co_await At(point);
    }
}

}  // namespace game
