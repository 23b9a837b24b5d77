/*
 * Switches a rig between live and idle: the model's flag informs its views, the priority its
 * virtual camera.
 */
#include "game/rendering/cameras/CameraController.h"

#include "engine/cameras/VirtualCamera.h"

namespace game {

DEFINE_REFLECTION(CameraController, ControllerBase, _camera)
REGISTER_TYPE(CameraController);

void CameraModel::SetActive(bool isActive) {
    // Set before the event, so listeners already see the new state. Going idle raises no event.
    IsActive = isActive;
    if (isActive) OnActivated();
}

void CameraController::SetAsActivate() {
    model.SetActive(true);
    _camera->SetPriority(10);
}
void CameraController::SetAsDeactivate() {
    model.SetActive(false);
    _camera->SetPriority(1);
}

}  // namespace game
