/*
 * Loads the steering settings and hands them out; Initialize must run before the getters, which
 * read straight from the loaded asset.
 */
#include "game/device/InputConfig.h"

#include "game/assets/SOLoader.h"

namespace game {

REGISTER_TYPE(InputConfig);

void InputConfigRepository::Initialize() {
    _config = _loader.Load<InputConfig>("InputConfig");
    if (!_config) throw std::runtime_error("The game can't be steered without InputConfig");
}

void InputSystemProjectInstaller::Install(Container& container) {
    container.Bind<IInputConfig>().To<InputConfigRepository>().Single();
}

}  // namespace game
