/*
 * Both views act on what their rig's model announces. The first moves the field of view through
 * one tween: zooming in and zooming out both go through ChangeTo, which kills the running tween,
 * so the latest request decides the value. The second writes position and rotation at once, with
 * no tween.
 */
#include "game/rendering/cameras/FOVCameraView.h"

#include "engine/cameras/VirtualCamera.h"
#include "game/config/GameConfig.h"
#include "game/entities/character/CameraConfig.h"

namespace game {

DEFINE_REFLECTION(FOVCameraView, NoBase, _camera)
DEFINE_REFLECTION(PositioningSetCameraView, NoBase, AS(_vc, "Camera"))
REGISTER_TYPE(FOVCameraView);
REGISTER_TYPE(PositioningSetCameraView);

// Read before the view starts any zoom of its own. Taken later, it could be a half-zoomed value,
// and every way back would end there.
void FOVCameraView::OnInitializing() { _defaultFOV = _camera->FieldOfView(); }
void FOVCameraView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnFOVIn, Bind<&FOVCameraView::OnFOVIn>(this));
    subscriptions.Add(Model->OnFOVOut, Bind<&FOVCameraView::OnFOVOut>(this));
}
void FOVCameraView::OnFOVIn(float fov, bool isTemporary, float duration) {
    Tween& transition = ChangeTo(fov);
    // The duration is the pause before the way back, counted from the end of the zoom in. With a
    // transition of 0.5 s and a duration of 2, the picture begins to widen or narrow again after
    // 2.5 s.
    if (isTemporary) transition.OnComplete(Bind(this, [this, duration] { ZoomOut(duration); }));
}
void FOVCameraView::ZoomOut(float delay) { ChangeTo(_defaultFOV).SetDelay(delay); }

Tween& FOVCameraView::ChangeTo(float fov) {
    const GeneralCameraBlock& config = GameConfig::Instance->Camera->General;
    _fovTransitionTween.Kill();
    _fovTransitionTween = Tween::Animate(_camera, &VirtualCamera::FieldOfView, &VirtualCamera::SetFieldOfView, fov,
                                         config.FOVTransitionDuration)
                              .SetEase(config.FOVTransitionCurve);
    return _fovTransitionTween;
}

void PositioningSetCameraView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnSetAt, Bind<&PositioningSetCameraView::OnSetAt>(this));
}
void PositioningSetCameraView::OnSetAt(Vector3 position, Quaternion rotation) {
    _vc->Owner().Transform().SetPosition(position);
    _vc->Owner().Transform().SetRotation(rotation);
}

}  // namespace game
