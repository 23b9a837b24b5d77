#pragma once

#include "game/entities/weapons/IObstacle.h"

namespace game {

/// The ship in which the crew came to a raid: what waves of enemies are after.
class PlayerTransport : public Component, public IObstacle {};

}  // namespace game
