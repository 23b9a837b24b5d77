/*
 * Makes BodyPartID and BakingPreset known to the type registry.
 */
#include "game/base/loot/BakingPreset.h"

#include "engine/data/TypeRegistry.h"

namespace game {

REGISTER_TYPE(BodyPartID);
REGISTER_TYPE(BakingPreset);

}  // namespace game
