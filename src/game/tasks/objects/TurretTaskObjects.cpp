#include "game/tasks/objects/TurretTaskObjects.h"

#include "engine/data/TypeRegistry.h"

namespace game {

REGISTER_TYPE(TurretBuildSpotTaskObject);
REGISTER_TYPE(GlobalTurretUpgradeTaskObject);

}  // namespace game
