#pragma once

#include "engine/objects/Object.h"
#include "game/Engine.h"

namespace game {

/// What the player's perks change.
class PerksBonusProvider : public Object {
public:
    virtual int ModifyMaxCharacterHPByPerks(int maxHP) const { return maxHP; }
};

}  // namespace game
