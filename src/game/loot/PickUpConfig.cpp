/*
 * Registers PickUpConfig and describes its delay and clip for reflection.
 */
#include "game/loot/PickUpConfig.h"

#include "engine/audio/AudioClip.h"

namespace game {

DEFINE_REFLECTION(PickUpConfig, NoBase, SelfDestroyDelay, PickUpItem)
REGISTER_TYPE(PickUpConfig);

}  // namespace game
