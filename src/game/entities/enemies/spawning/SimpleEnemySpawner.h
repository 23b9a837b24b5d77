#pragma once

#include "game/entities/enemies/IEnemyDamageable.h"

namespace game {

class EnemyData;
class EnemySpawnService;

/// One enemy and the place that it guards.
struct SpawnZoneRequest {
    Ptr<::game::EnemyData> EnemyData;
    Ref<Transform> TargetPoint;
    bool IsRangeWeapon = false;  // in a group it gets one of the enemies' guns
    DECLARE_REFLECTION(SpawnZoneRequest)
};

/// Sends single enemies to places that they guard, and tells when none of them lives any more.
class SimpleEnemySpawner final : public Object {
public:
    explicit SimpleEnemySpawner(Ref<EnemySpawnService> enemySpawnService)
        : _enemySpawnService(std::move(enemySpawnService)) {}

    Event<> OnAllDead;
    Event<Ref<IEnemyDamageable>> OnSpawned;

    /// It comes out at the spawn point, if there is one. None for a kind without a body.
    Ref<IEnemyDamageable> SpawnEnemy(const SpawnZoneRequest& request, const Ref<Transform>& spawnPoint = {});

private:
    void OnKilled();

    Ref<EnemySpawnService> _enemySpawnService;
    int _spawnedEnemiesCount = 0;
    int _deadEnemiesCount = 0;
};

}  // namespace game
