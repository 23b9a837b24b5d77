#pragma once

#include "support/Visit.h"

namespace game {

/// Where somebody begins, and what she mustn't get out of.
struct WanderZone {
    Vector3 Start;
    Bounds Inside;
};

/// People as wide as the hero run this way and that: along walls, into corners, between things. Fails the test when one
/// leaves her zone. Tells how far they got, all together.
Bounds LetWander(Visit& player, const std::vector<WanderZone>& zones, int people, int turns);

}  // namespace game
