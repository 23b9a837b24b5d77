/*
 * Spawns an enemy at a fixed interval, and on demand, through a spawner of its own that Construct
 * must have made first.
 */
#include "game/entities/enemies/spawning/SimplePathEnemySpawner.h"

#include "game/entities/enemies/EnemyData.h"
#include "game/entities/enemies/spawning/EnemySpawnService.h"

namespace game {

DEFINE_REFLECTION(SimplePathEnemySpawner, NoBase, _spawnDelay, _enemyData, _spawnPoint, _autoSpawnEnabled)
REGISTER_TYPE(SimplePathEnemySpawner);
CALLABLE(SimplePathEnemySpawner, SpawnOne, SpawnSimpleOne, ToggleAutoSpawn);

void SimplePathEnemySpawner::Construct(EnemySpawnService& enemySpawnService) {
    _spawner = New<SimpleEnemySpawner>(Ref<EnemySpawnService>(&enemySpawnService));
}

// The spawn point is given as the target point too, so the enemy guards the spot where it appears.
Ref<IEnemyDamageable> SimplePathEnemySpawner::Spawn() { return _spawner->SpawnEnemy({_enemyData, _spawnPoint}); }

void SimplePathEnemySpawner::SpawnOne() {
    if (const Ref<IEnemyDamageable> enemy = Spawn()) enemy->SetOverlapActivated(false);
}

Routine SimplePathEnemySpawner::SpawnForEver() {
    while (true) {
        // The wait comes first, so nothing appears at the very start. The loop keeps running while
        // spawning is switched off or the component is inactive, and each round without a spawn is
        // skipped, not made up for later.
        co_await Seconds(_spawnDelay);
        if (_autoSpawnEnabled && IsActiveAndEnabled()) SpawnOne();
    }
}

}  // namespace game
