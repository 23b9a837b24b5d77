#pragma once

#include "game/entities/enemies/spawning/EnemyLoopSpawner.h"
#include "game/raids/IRaidSpawnPointsOwner.h"

namespace game {

class RaidEnvironmentConfig;
class RaidLootableData;
class SimpleLootRaidChunk;
class SimpleResourceObserver;
class StashBoxConfig;
class StashBoxController;

/// What a loot raid puts on a ground that others may share.
class SimpleLootRaidChunkConfig final : public Asset {
public:
    Ptr<SimpleLootRaidChunk> Chunk;
    Ptr<SceneObject> EnvironmentChunk;  // scenery around it
    Ptr<RaidEnvironmentConfig> Environment;
    bool UseCustomRotations = false;
    std::vector<float> CustomYRotations;  // degrees, of one visit after the other
    Ptr<::game::StashBoxConfig> StashBoxConfig;
    Ptr<SceneObject> Chest;  // hers once
    std::vector<Ptr<RaidLootableData>> RaidLootableResources;
    RequestsByIqSet EnemyDataList;
    // Over the records of the enemies
    float EnemyHpMultiplier = 1;
    float EnemyDamageMultiplier = 1;

    /// Of that visit.
    float Rotation(int visit) const;
    DECLARE_REFLECTION(SimpleLootRaidChunkConfig)
};

/// The ground of a loot raid, with places for all that may stand on it.
class SimpleLootRaidChunk final : public Component, public IRaidSpawnPointsOwner {
public:
    void Construct(Container& factory, Ref<EnemySpawnService> enemySpawnService, Ref<PlayerSMController> player);

    const std::vector<Ref<Transform>>& SquadSpawnPoints() const override { return _squadSpawnPoints; }
    /// Without any: the ground's own place.
    RaidPlayerSpawnPoints GetPlayerSpawnPoints(int sessionIndex) const override;
    /// In which it has to be walked.
    Bounds Area() const { return _collider->WorldBounds(); }

    /// One of several sceneries.
    void SetRandomEnvironment();
    /// Things beyond the last place are left out, with a warning.
    std::vector<Ref<LootableController>> SpawnThings(const std::vector<Ptr<RaidLootableData>>& things);
    /// The kinds take turns, one at each point.
    std::vector<Ref<IEnemyDamageable>> SpawnEnemies(const SimpleLootRaidChunkConfig& config);
    void PlaceChest(const SceneObject& chest) const;
    /// None if the ground has no box.
    Ref<StashBoxController> FillStashBox(const Ptr<StashBoxConfig>& config);

    void OnDestroy() override { _loopSpawner.Dispose(); }
    DECLARE_REFLECTION(SimpleLootRaidChunk)

private:
    Ref<Collider> _collider;
    std::vector<RaidPlayerSpawnPoints> _playerSpawnPoints;  // of one visit after the other
    std::vector<Ref<Transform>> _squadSpawnPoints;
    std::vector<Ref<Transform>> _thingPoints;
    std::vector<Ref<Transform>> _enemySpawnPoints;
    RaidEnemyLoopSpawner _loopSpawner;                // once they are beaten others come, where it has points
    Optional<SimpleResourceObserver> _enemyObserver;  // leads searches to them while any lives
    Ref<StashBoxController> _stashBox;
    Ref<Transform> _chestPoint;
    std::vector<Ref<SceneObject>> _variations;

    Ref<Container> _factory;
    Ref<EnemySpawnService> _enemySpawnService;
    Ref<PlayerSMController> _player;
    Ptr<SimpleEnemySpawner> _enemySpawner;
};

}  // namespace game
