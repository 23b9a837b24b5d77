/*
 * Finds the machines that were left unset and binds them in the container, so that others get them
 * by type.
 */
#include "game/scenes/SMControllersInstaller.h"

#include "game/entities/character/control/PlayerSMController.h"
#include "game/rendering/cameras/states/CameraSMController.h"
#include "game/rendering/cameras/states/CameraStates.h"
#include "game/scenes/level/GeneralLevelSMController.h"
#include "game/ui/states/UISMController.h"

namespace game {

DEFINE_REFLECTION(SMControllersInstaller, NoBase, _level, _player, _camera, AS(_ui, "UI"))
REGISTER_TYPE(SMControllersInstaller);

void SMControllersInstaller::FillUnset() {
    const auto find = [this]<class T>(Ref<T>& machine) {
        // A reference that content has set stays; only an empty one is searched for, inactive
        // objects included.
        if (!machine) machine = Owner().GetBelow<T>(Inactive::Include);
    };
    find(_level), find(_player), find(_camera), find(_ui);
}

void SMControllersInstaller::Install(Container& container) {
    if (_level) container.Bind<ILevelSM>().Instance(*_level);  // each kind of scene adds its own
    // Unlike the level, these three must be set by now.
    container.Bind<PlayerSMController>().Instance(*_player);
    container.Bind<CameraSMController>().Instance(*_camera);
    container.Bind<UISMController>().Instance(*_ui);
}

}  // namespace game
