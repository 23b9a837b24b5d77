#pragma once

#include "game/core/ColliderResolver.h"
#include "game/entities/enemies/IEnemyDamageable.h"

namespace game {

/// The enemy that was touched. The dead, and those that nothing can hurt now, aren't found.
class EnemyColliderResolver final : public ColliderResolver<IEnemyDamageable> {
public:
    Ref<IEnemyDamageable> TryResolve(const Ref<Collider>& collider) const {
        const Ref<IEnemyDamageable> enemy = ColliderResolver::TryResolve(collider);
        return enemy && !enemy->IsDead() && !enemy->IsDamageBlocked() ? enemy : nullptr;
    }
};

}  // namespace game
