#pragma once

#include "game/entities/enemies/spawning/EnemyLoopSpawner.h"

namespace game {

class ISpawnerKillProgressSaveHandler;

/// Whoever opens a boss's zone decides when its group wakes up.
class IGroupEnemyHolder {
public:
    virtual ~IGroupEnemyHolder() = default;
    /// Once in a visit; at its start if they died in an earlier one.
    Event<> OnAllDead;
    virtual bool IsAllDead() const = 0;
    /// Whether they look for characters, and are found by them.
    virtual void SetEnemiesActivated(bool value) = 0;
    virtual void SetOnSpawnActive(bool value) = 0;
    virtual void EnableGameObject(bool value) = 0;
};

/// A group of enemies that stands in the level from its start, or comes out of the entrances that designers give it,
/// one after the other. Who was killed stays dead in all later visits. Once all are, single stragglers may follow them.
class EnemyGroupSpawner final : public Component, public IGroupEnemyHolder {
public:
    void Construct(EnemySpawnService& enemySpawnService, ISpawnerKillProgressSaveHandler& killProgress,
                   Optional<PlayerSMController> player);

    Event<Ref<IEnemyDamageable>> OnSpawned;
    Event<Ref<IEnemyDamageable>> OnKilled;

    const std::string& SpawnerID() const { return _id; }
    int AllRequestCount() const { return static_cast<int>(_requests.size()); }
    /// In all visits.
    int KilledCount() const;
    std::vector<Ref<IEnemyDamageable>> Enemies() const;

    bool IsAllDead() const override { return _isAllDead; }
    void SetEnemiesActivated(bool value) override;
    void SetOnSpawnActive(bool value) override { _isActivatedAfterSpawn = value; }
    void EnableGameObject(bool value) override { Owner().SetActive(value); }

    // Before it starts

    void ChangeSaveKey(std::string saveKey) { _id = std::move(saveKey); }
    void SetAsBoss() { _isBossSpawner = true; }
    /// Of a boss's group.
    void SetEnemyHpMultiplier(float multiplier) { _hpMultiplier = multiplier; }

    void OnStart() override;
    void OnDestroy() override { _enemyLoopSpawner.Dispose(); }
    DECLARE_REFLECTION(EnemyGroupSpawner)

private:
    struct SpawnedEnemy {
        Ref<IEnemyDamageable> Enemy;
        int RequestIndex = 0;
    };
    void Spawn(int requestIndex);
    Task<> ComeOutAsync(std::vector<int> requestIndexes);
    Ref<IEnemyDamageable> SendOut(const SpawnZoneRequest& request, const Transform& entrance);
    Ptr<EnemyData> DataFor(const SpawnZoneRequest& request) const;
    void HandleKilled(const Ref<IEnemyDamageable>& enemy);
    void StartLoop(float delay);

    std::string _id = "enemy_spawner_1";
    float _randomDirection = 0;
    std::vector<SpawnZoneRequest> _requests;
    std::vector<Ref<Transform>> _entrances;
    float _entrancePause = 1;  // seconds between two who come out
    bool _isActivatedAfterSpawn = true;
    bool _isLoopSpawnAfterMainOne = false;
    LevelEnemyLoopSpawner _enemyLoopSpawner;
    bool _isAllDead = false;
    bool _isBossSpawner = false;
    float _hpMultiplier = 1;
    std::vector<SpawnedEnemy> _enemies;  // the living ones
    size_t _waiting = 0;                 // behind the entrances
    Ref<EnemySpawnService> _enemySpawnService;
    Ref<PlayerSMController> _player;
    ISpawnerKillProgressSaveHandler* _killProgress = nullptr;
};

}  // namespace game
