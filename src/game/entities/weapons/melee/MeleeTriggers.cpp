/*
 * Records what a melee weapon's trigger collider touches and announces it. Each enter handler
 * finds out whom the collider belongs to, stores that and the collider, and only then raises
 * OnEnter, because listeners read both straight away. Colliders that lead to nobody raise nothing.
 */
#include "game/entities/weapons/melee/MeleeTriggers.h"

#include "game/entities/character/model/BaseCharacterController.h"
#include "game/entities/enemies/EnemyColliderResolver.h"
#include "game/entities/weapons/ObstacleColliderResolver.h"

namespace game {

REGISTER_TYPE(BaseEnemyInteractionTrigger);
REGISTER_TYPE(EnemyInteractionCharacterTrigger);
REGISTER_TYPE(EnemyInteractionObstacleTrigger);

Vector3 WeaponTrigger::GetLastClosestPoint() const {
    return lastCollider ? lastCollider->ClosestPoint(Owner().Transform().Position()) : Vector3::Zero;
}

void BaseEnemyInteractionTrigger::OnTriggerEnter(Collider& other) {
    if (!_colliderResolver) return;
    const Ref<Collider> collider(&other);
    // The qualified call skips the override, so an enemy that the lookup below refuses is still
    // remembered.
    _enemy = _colliderResolver->ColliderResolver::TryResolve(collider);
    if (!_colliderResolver->TryResolve(collider)) return;
    lastCollider = collider;
    OnEnter();
}

void BaseEnemyInteractionTrigger::OnTriggerExit(Collider& other) {
    const Ref<IEnemyDamageable> gone =
        _colliderResolver ? _colliderResolver->TryResolve(Ref<Collider>(&other)) : nullptr;
    // Only the last comer counts: if A enters and then B, A's leaving is ignored and B's raises
    // OnExit, while Enemy() still names B.
    if (!gone || gone != _enemy) return;
    OnExit();
    _enemy = nullptr;
}

void BaseEnemyInteractionTrigger::OnDisable() {
    if (_enemy) OnExit();
}

void EnemyInteractionCharacterTrigger::OnTriggerEnter(Collider& other) {
    const Ref<BaseCharacterController> character = other.Owner().Get<BaseCharacterController>();
    if (!character) return;
    _character = character;
    lastCollider = Ref<Collider>(&other);
    OnEnter();
}

void EnemyInteractionObstacleTrigger::OnTriggerEnter(Collider& other) {
    const Ref<Collider> collider(&other);
    Ref<IDamageable> obstacle(_colliderResolver ? _colliderResolver->TryResolve(collider) : nullptr);
    // Without a resolver, or when it finds nothing, the touched object itself may be the obstacle.
    if (!obstacle) obstacle = Ref<IDamageable>(other.Owner().Get<IObstacle>());
    if (!obstacle) return;
    _obstacle = obstacle;
    lastCollider = collider;
    OnEnter();
}

}  // namespace game
