/*
 * Registers the shard pack type, whose fields the header reflects.
 */
#include "game/gacha/PackPropositionData.h"

namespace game {

REGISTER_TYPE(PackPropositionData);

}  // namespace game
