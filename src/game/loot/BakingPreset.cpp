/*
 * Registers the body part asset and the preset that groups them.
 */
#include "game/loot/BakingPreset.h"

namespace game {

REGISTER_TYPE(BodyPartID);
REGISTER_TYPE(BakingPreset);

}  // namespace game
