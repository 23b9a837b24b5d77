/*
 * Starts the zone controller that was registered, so registering has to come first; without one,
 * nothing happens.
 */
#include "game/loot/ResourcesHandler.h"

#include "game/loot/ActiveLootableZoneController.h"

namespace game {

void ResourcesHandler::Initialize() {
    if (const Ref<ActiveLootableZoneController>& zones = _registry.ZoneController()) zones->Initialize();
}

}  // namespace game
