/*
 * Spawns guards one by one through the spawn service and counts them against their deaths.
 * Listeners hear of each enemy after it has been counted and its death subscribed to.
 */
#include "game/entities/enemies/spawning/SimpleEnemySpawner.h"

#include "game/entities/enemies/EnemyData.h"
#include "game/entities/enemies/spawning/EnemySpawnService.h"

namespace game {

DEFINE_REFLECTION(SpawnZoneRequest, NoBase, EnemyData, TargetPoint, IsRangeWeapon)

Ref<IEnemyDamageable> SimpleEnemySpawner::SpawnEnemy(const SpawnZoneRequest& request,
                                                     const Ref<Transform>& spawnPoint) {
    const float x = Random::Shared().Range(-1.f, 1.f);
    const float z = Random::Shared().Range(-1.f, 1.f);
    // The random x and z with a y of 0 give a level direction to face. Without a spawn point the
    // guard appears at the place it guards.
    const Ref<IEnemyDamageable> enemy = _enemySpawnService->SpawnGuard(
        request.EnemyData, spawnPoint ? spawnPoint : request.TargetPoint, {x, 0, z}, request.TargetPoint);
    if (!enemy) return {};
    ++_spawnedEnemiesCount;
    enemy->OnEnemyKilled.Add(Bind<&SimpleEnemySpawner::OnKilled>(this));
    OnSpawned(enemy);
    return enemy;
}

void SimpleEnemySpawner::OnKilled() {
    // This can fire more than once: one spawned and killed gives 1 of 1, and another one later
    // gives 2 of 2. Failed spawns aren't counted, so they can't hold it back.
    if (++_deadEnemiesCount == _spawnedEnemiesCount) OnAllDead();
}

}  // namespace game
