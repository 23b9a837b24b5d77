#include "game/ui/hud/InGameUIController.h"

#include "engine/container/Container.h"
#include "engine/data/TypeRegistry.h"
#include "engine/objects/SceneObject.h"

namespace game {

REGISTER_TYPE(InGameUIController);

void InGameUIController::Install(Container& container) { container.Bind<InGameUIController>().Instance(*this); }

void InGameUIController::Activate() { Owner().SetActive(true); }
void InGameUIController::Deactivate() { Owner().SetActive(false); }

}  // namespace game
