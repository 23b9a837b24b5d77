/*
 * Gives the shared ColliderResolver template a named type for IObstacle.
 */
#pragma once

#include "game/core/ColliderResolver.h"
#include "game/entities/weapons/IObstacle.h"

namespace game {

class ObstacleColliderResolver final : public ColliderResolver<IObstacle> {};

}  // namespace game
