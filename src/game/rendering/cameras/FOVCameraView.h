#pragma once

#include "game/rendering/cameras/CameraController.h"

namespace game {

/// Changes a rig's angle of view softly, and back to the one it began with.
class FOVCameraView final : public CameraView {
public:
    void OnInitializing() override;
    void OnSubscribeEvents() override;
    DECLARE_REFLECTION(FOVCameraView)

private:
    void OnFOVIn(float fov, bool isTemporary, float duration);
    void OnFOVOut() { ZoomOut(0); }
    void ZoomOut(float delay);
    Tween& ChangeTo(float fov);

    Ref<VirtualCamera> _camera;
    float _defaultFOV = 0;
    Tween _fovTransitionTween;
};

/// Puts a rig where somebody wants it.
class PositioningSetCameraView final : public CameraView {
public:
    void OnSubscribeEvents() override;
    DECLARE_REFLECTION(PositioningSetCameraView)

private:
    void OnSetAt(Vector3 position, Quaternion rotation);

    Ref<VirtualCamera> _vc;
};

}  // namespace game
