/*
 * Starts the scene's zone controller from the registry, or does nothing without one.
 */
#include "game/base/loot/ResourcesHandler.h"

#include "game/base/loot/ActiveLootableZoneController.h"

namespace game {

void ResourcesHandler::Initialize() {
    if (const Ref<ActiveLootableZoneController>& zones = _registry.ZoneController()) zones->Initialize();
}

}  // namespace game
