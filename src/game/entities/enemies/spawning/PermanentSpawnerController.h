#pragma once

#include "game/entities/enemies/spawning/BundleSpawner.h"

namespace game {

struct PermanentSpawnWaveSettings {
    std::vector<EnemyBundle> LoopBundles;  // all of them in each cycle
    float LoopStartDelay = 0;              // seconds before the first cycle
    float LoopCycleDelay = 1;              // after each
    REFLECT(PermanentSpawnWaveSettings, LoopBundles, LoopStartDelay, LoopCycleDelay)

    bool HasAnyConfiguredBundle() const;
};

/// Sends one cycle after another while the player is near, as long as it lives. A cycle that has begun runs to its end.
class PermanentSpawnFlowService final : public Object {
public:
    PermanentSpawnFlowService(Ptr<BundleSpawner> spawner, PermanentSpawnWaveSettings settings);

    /// Once. Does nothing without end points or bundles.
    void Start();
    void SetPlayerInside(bool isInside) { _isPlayerInside = isInside; }

private:
    Task<> Run();

    Ptr<BundleSpawner> _spawner;
    PermanentSpawnWaveSettings _settings;
    bool _isPlayerInside = false;
};

/// A hole out of which enemies climb as long as the player stays near.
class PermanentSpawnerController final : public Component {
public:
    void Construct(EnemySpawnService& enemySpawnService);

    Event<Ref<IEnemyDamageable>> OnEnemySpawned;

    void OnStart() override;
    void OnDestroy() override { _spawnFlowService = nullptr; }
    DECLARE_REFLECTION(PermanentSpawnerController)

private:
    void HandleSpawned(const Ref<IEnemyDamageable>& enemy);

    Ref<Transform> _innerSpawnPoint;
    std::vector<Ref<Transform>> _endPoints;
    PermanentSpawnWaveSettings _waveSettings;
    EnemyAppearType _appearType = EnemyAppearType::Floor;
    Ref<PlayerInteractionTrigger> _trigger;
    Ptr<ParticleSystem> _spawnParticlePrefab;
    Optional<Transform> _spawnParticlePoint;  // without it the spawn point
    Ref<EnemySpawnService> _enemySpawnService;
    Ptr<PermanentSpawnFlowService> _spawnFlowService;
};

}  // namespace game
