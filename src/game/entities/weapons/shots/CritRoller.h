#pragma once

#include "game/entities/weapons/shots/ShotResolvers.h"

namespace game {

/// Draws for one gun, with a generator of its own.
class CritRoller {
public:
    /// The salt keeps guns of different kinds apart that are made in the same frame.
    explicit CritRoller(uint32_t salt);
    /// Each full 100 % is a level for certain; the rest is the chance of one more. Levels multiply.
    CritResult Roll(float chancePercent, float multiplierPerLevel);

private:
    float Draw();  // 0 up to, but not, 1
    uint32_t _seed;
};

}  // namespace game
