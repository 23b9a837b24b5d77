/*
 * Registers OtherConfig and describes its delay and clip for reflection.
 */
#include "game/loot/OtherConfig.h"

#include "engine/audio/AudioClip.h"

namespace game {

DEFINE_REFLECTION(OtherConfig, NoBase, SelfDestoyDelay, PickUpItem)
REGISTER_TYPE(OtherConfig);

}  // namespace game
