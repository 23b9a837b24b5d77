#pragma once

#include "engine/objects/Object.h"
#include "game/Engine.h"

namespace game {

/// Lets the phone answer to what happens. One short vibration at a time: others are left out meanwhile.
class HapticController : public Object {
public:
    virtual void ImpactCharacterHit() {}
    virtual void LootHit() {}
};

}  // namespace game
