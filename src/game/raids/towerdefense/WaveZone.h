#pragma once

#include "game/entities/enemies/spawning/EnemyWave.h"
#include "game/raids/towerdefense/WaveStuckGuardService.h"
#include "game/raids/towerdefense/WaveZoneActivationHandler.h"
#include "game/raids/towerdefense/ZoneOpener.h"

namespace game {

class EnemySpawnService;

/// A side from which a defense raid is attacked. It sends a wave out, one group after the other, and tells when nobody
/// of it is left. Whoever vanishes or can't come counts as beaten, so that each wave ends.
class WaveZone final : public Component {
public:
    void Construct(Ref<EnemySpawnService> enemySpawnService) { _enemySpawnService = std::move(enemySpawnService); }

    Event<> OnWaveCleared;
    Event<int, int> OnWaveProgressChanged;  // beaten, all
    Event<Ref<IEnemyDamageable>> OnEnemySpawned;
    Event<Ref<IEnemyDamageable>> OnEnemyRemoved;

    static int CountEnemies(const EnemyWave& wave);
    /// What is left of the one before doesn't count any more.
    void StartWave(EnemyWave wave);
    /// Lets the player through. Also later, for a zone that was held before the game was closed.
    void OpenZone() { _zoneOpener.OpenZone(); }
    /// See WaveZoneActivationHandler.
    bool IsWaveStartAvailable(const ITaskProvider& taskProvider, int waveIndex) const {
        return _activationHandler.IsWaveStartAvailable(taskProvider, waveIndex);
    }

    /// Where the player starts its waves.
    const Ref<Transform>& InfoTriggerPoint() const { return _infoTriggerPoint; }
    const Ref<Transform>& EnemySpawnPoint() const { return _enemySpawnPoint; }
    const std::vector<Ref<IEnemyDamageable>>& ActiveEnemies() const { return _activeEnemies; }
    // Of the last wave
    int ExpectedCount() const { return _expectedCount; }
    int KilledCount() const { return _killedCount; }

    void OnDestroy() override { _zoneOpener.Release(); }
    DECLARE_REFLECTION(WaveZone)

private:
    Task<> SpawnWave(EnemyWave wave, CancelToken token);
    Task<> SpawnBundle(EnemyBundle bundle, CancelToken token);
    /// Ends early while nobody is there to fight, but for its last seconds.
    Task<> WaitWaveDelay(float seconds, bool isForBundles, CancelToken token);
    void SpawnEnemy(const Ptr<EnemyData>& data);
    void HandleKilled(const Ref<IEnemyDamageable>& enemy);
    void Recover();
    bool IsLost(const Ref<IEnemyDamageable>& enemy);
    void CountKilled(int count);

    ZoneOpener _zoneOpener;
    Ref<Transform> _infoTriggerPoint;
    Ref<Transform> _enemySpawnPoint;  // they come out beside it, too
    WaveZoneActivationHandler _activationHandler;
    float _stuckWaveTimeoutSeconds = 30;

    Ref<EnemySpawnService> _enemySpawnService;
    WaveStuckGuardService _stuckGuard;
    CancelSource _wave;
    std::vector<Ref<IEnemyDamageable>> _activeEnemies;
    std::map<int32_t, Vector3> _quietPlaces;  // where they stood in the last quiet time, by their object's id
    int _expectedCount = 0;
    int _killedCount = 0;
    int _activeSpawningBundles = 0;
    bool _isSpawnComplete = false;
};

}  // namespace game
