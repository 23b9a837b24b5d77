/*
 * Each state makes its rig live on Enter and lets it go on Exit. The following state also passes
 * zoom events on to its rig, and the turret state changes how the brain updates for as long as it
 * lasts.
 */
#include "game/rendering/cameras/states/CameraStates.h"

#include "game/rendering/cameras/CameraController.h"

namespace game {

void BaseCameraState::Enter() {
    if (camera) camera->SetAsActivate();
}
void BaseCameraState::Exit() {
    if (camera) camera->SetAsDeactivate();
}

void FollowingCameraState::Enter() {
    BaseCameraState::Enter();
    subscriptions.Hear<CameraEvents::OnFOVIn>(Bind<&FollowingCameraState::OnFOVIn>(this));
    subscriptions.Hear<CameraEvents::OnFOVOut>(Bind<&FollowingCameraState::OnFOVOut>(this));
}
void FollowingCameraState::OnFOVIn(const CameraEvents::OnFOVIn& event) {
    camera->FOVIn(event.FOV, event.IsTemporary, event.Duration);
}
void FollowingCameraState::OnFOVOut() { camera->FOVOut(); }

void TurretChoiceCameraState::Enter() {
    // Both methods are saved before they are overwritten, and Exit puts them back.
    _savedUpdateMethod = _brain->UpdateMethod();
    _savedBlendUpdateMethod = _brain->BlendUpdateMethod();
    _brain->SetUpdateMethod(CameraUpdate::Late);
    _brain->SetBlendUpdateMethod(CameraUpdate::Late);
    BaseCameraState::Enter();
    if (_target) camera->SetAt(_target->Position(), _target->Rotation());
}
void TurretChoiceCameraState::Exit() {
    BaseCameraState::Exit();
    // The brain may be gone by the time the state ends, and then there is nothing to restore.
    if (!_brain) return;
    _brain->SetUpdateMethod(_savedUpdateMethod);
    _brain->SetBlendUpdateMethod(_savedBlendUpdateMethod);
}

}  // namespace game
