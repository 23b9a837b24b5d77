#pragma once

#include "game/entities/enemies/spawning/SimpleEnemySpawner.h"

namespace game {

/// Sends an enemy every few seconds. Those stand where they come out, and notice nobody.
class SimplePathEnemySpawner final : public Component {
public:
    void Construct(EnemySpawnService& enemySpawnService);

    // For designers' buttons
    void SpawnOne();
    void SpawnSimpleOne() { Spawn(); }
    void ToggleAutoSpawn() { _autoSpawnEnabled = !_autoSpawnEnabled; }

    void OnStart() override { StartRoutine(SpawnForEver()); }
    DECLARE_REFLECTION(SimplePathEnemySpawner)

private:
    Ref<IEnemyDamageable> Spawn();
    Routine SpawnForEver();

    float _spawnDelay = 0;  // seconds
    Ptr<EnemyData> _enemyData;
    Ref<Transform> _spawnPoint;
    bool _autoSpawnEnabled = true;
    Ptr<SimpleEnemySpawner> _spawner;
};

}  // namespace game
