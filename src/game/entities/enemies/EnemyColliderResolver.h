#pragma once

#include "game/core/ColliderResolver.h"
#include "game/entities/enemies/IEnemyDamageable.h"

namespace game {

class EnemyColliderResolver final : public ColliderResolver<IEnemyDamageable> {};

}  // namespace game
