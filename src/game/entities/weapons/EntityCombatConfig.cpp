/*
 * Loads the combat numbers by the asset's name; this has to happen before either getter is used.
 */
#include "game/entities/weapons/EntityCombatConfig.h"

#include "game/assets/SOLoader.h"

namespace game {

REGISTER_TYPE(EntityCombatConfig);

void EntityCombatConfigRepository::Initialize() { _config = _loader.Load<EntityCombatConfig>("EntityCombatConfig"); }

}  // namespace game
