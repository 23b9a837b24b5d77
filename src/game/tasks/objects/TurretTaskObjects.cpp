/*
 * Makes both turret marker types known to the type registry.
 */
#include "game/tasks/objects/TurretTaskObjects.h"

namespace game {

REGISTER_TYPE(TurretBuildSpotTaskObject);
REGISTER_TYPE(GlobalTurretUpgradeTaskObject);

}  // namespace game
