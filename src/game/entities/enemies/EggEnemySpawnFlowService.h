#pragma once

#include "game/entities/enemies/spawning/BundleSpawner.h"

namespace game {

enum class EggSpawnOrigin { Initial, Loop };

struct EggSpawnWaveSettings {
    std::vector<EnemyBundle> InitialBundles;  // once, one after the other
    EnemyBundle LoopBundle;                   // again and again afterwards
    float LoopCycleDelay = 1;                 // seconds after each of them
    float LoopStartDelay = 10;                // before the first
    REFLECT(EggSpawnWaveSettings, InitialBundles, LoopBundle, LoopCycleDelay, LoopStartDelay)
};

/// Who comes out of an egg, and when. It goes on until it dies.
class EggEnemySpawnFlowService final : public Object {
public:
    EggEnemySpawnFlowService(Ptr<BundleSpawner> spawner, EggSpawnWaveSettings settings);

    Event<Ref<IEnemyDamageable>, EggSpawnOrigin> OnSpawned;
    /// The first ones are all out.
    Event<> OnInitialPhaseCompleted;

    /// Once.
    void Start() { Run().Forget(); }
    /// Nothing of the loop begins while she is away.
    void SetPlayerInside(bool isInside) { _isPlayerInside = isInside; }

private:
    Task<> Run();

    Ptr<BundleSpawner> _spawner;
    EggSpawnWaveSettings _settings;
    EggSpawnOrigin _origin = EggSpawnOrigin::Initial;
    bool _isPlayerInside = false;
};

}  // namespace game
