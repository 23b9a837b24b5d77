#pragma once

#include "game/Engine.h"

namespace game {

enum class BoostType { Recovery, DamageReceive, Damage, ShootingSpeed };

/// What makes a fighter stronger for a while.
class BoostHandler {
public:
    bool Has(BoostType) const { return false; }
};

}  // namespace game
