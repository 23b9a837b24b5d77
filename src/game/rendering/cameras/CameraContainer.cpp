/*
 * Offers the cameras set up on the installer to the scene's other objects, as one CameraContainer
 * bound in the container.
 */
#include "game/rendering/cameras/CameraContainer.h"

#include "engine/cameras/CameraBrain.h"
#include "game/rendering/cameras/CameraController.h"

namespace game {

DEFINE_REFLECTION(CameraContainer, NoBase, CameraBrain, FollowingCamera, AttackCamera, TutorialObserveCamera,
                  TurretChoiceCamera)
DEFINE_REFLECTION(CameraInstaller, NoBase, _cameraContainer)
REGISTER_TYPE(CameraInstaller);

void CameraInstaller::Install(Container& container) { container.Bind<CameraContainer>().Instance(_cameraContainer); }

}  // namespace game
