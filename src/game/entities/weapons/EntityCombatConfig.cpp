#include "game/entities/weapons/EntityCombatConfig.h"

#include "engine/data/TypeRegistry.h"
#include "game/assets/SOLoader.h"

namespace game {

REGISTER_TYPE(EntityCombatConfig);

void EntityCombatConfigRepository::Initialize() { _config = _loader.Load<EntityCombatConfig>("EntityCombatConfig"); }

}  // namespace game
