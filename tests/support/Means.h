#pragma once

#include "support/Visit.h"

namespace game {

/// What players have with a certain power, out of many days of play. More than half of it are kinds of turrets soon.
struct Means {
    int Power, OfGear, Level, Cutter, CrewLevel;
};
Means MeansOf(float power);

/// Makes a new player as strong as that, by what others have then: level, crew, gear, cutter and kinds of turrets.
void Grow(Visit& player, float power);

}  // namespace game
