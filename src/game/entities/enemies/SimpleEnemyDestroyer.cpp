/*
 * Deals 999 damage to an enemy whose collider enters the trigger; colliders that resolve to no
 * enemy are ignored.
 */
#include "game/entities/enemies/SimpleEnemyDestroyer.h"

#include "game/entities/enemies/EnemyColliderResolver.h"

namespace game {

REGISTER_TYPE(SimpleEnemyDestroyer);

void SimpleEnemyDestroyer::OnTriggerEnter(Collider& other) {
    if (const Ref<IEnemyDamageable> enemy = _colliderResolver->TryResolve(Ref<Collider>(other))) {
        enemy->ApplyDamage({.Damage = 999});
    }
}

}  // namespace game
