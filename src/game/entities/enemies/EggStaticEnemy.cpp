/*
 * Blocks damage twice over: the body collider is disabled and unregistered, so blows don't find
 * the egg, and ApplyDamage drops whatever still arrives by another way.
 */
#include "game/entities/enemies/EggStaticEnemy.h"

namespace game {

REGISTER_TYPE(EggStaticEnemy);

void EggStaticEnemy::SetDamageBlocked(bool isBlocked) {
    _isDamageBlocked = isBlocked;
    if (BodyCollider()) BodyCollider()->SetEnabled(!isBlocked);
    isBlocked ? UnregisterCollider() : RegisterCollider();
}

void EggStaticEnemy::ApplyDamage(const DamageInfo& info) {
    if (!_isDamageBlocked) StaticEnemyBase::ApplyDamage(info);
}

void EggStaticEnemy::HandleDead() {
    StaticEnemyBase::HandleDead();
    if (BodyCollider()) BodyCollider()->SetEnabled(false);
}

}  // namespace game
