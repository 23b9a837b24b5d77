#pragma once

#include "engine/data/Enum.h"
#include "game/Engine.h"

namespace game {

/// Effects that stay on a body for a while. All stands for every one that runs.
enum class EffectFX { None, All, Burn, Freeze, BuffAura, Revive };
REFLECT_ENUM(EffectFX, None, All, Burn, Freeze, BuffAura, Revive);

}  // namespace game
