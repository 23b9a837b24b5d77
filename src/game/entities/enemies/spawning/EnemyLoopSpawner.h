#pragma once

#include "game/entities/enemies/spawning/SimpleEnemySpawner.h"

// An area that fills up again for as long as the player walks in it.

namespace game {

class PlayerSMController;
class VisibilityChecker;

/// A place where enemies may appear while no camera looks.
class InvisibleEnemySpawnPoint final : public Component {
public:
    Event<Ref<InvisibleEnemySpawnPoint>> OnVisibilityChanged;

    const Ref<Transform>& SpawnPoint() const { return _spawnPoint; }
    /// What they guard then.
    const Ref<Transform>& TargetPoint() const { return _targetPoint; }
    bool IsVisible() const;

    void OnWake() override;
    void FillUnset() override;
    DECLARE_REFLECTION(InvisibleEnemySpawnPoint)

private:
    Ref<Transform> _spawnPoint;
    Ref<Transform> _targetPoint;
    Ref<VisibilityChecker> _visibilityChecker;
};

struct EnemyRequestData {
    Ptr<::game::EnemyData> EnemyData;
    bool IsRangeWeapon = false;  // it gets one of the enemies' guns
    DECLARE_REFLECTION(EnemyRequestData)
};

/// Kinds that come in turn, from this IQ level on.
struct RequestsByIqSet {
    std::vector<EnemyRequestData> EnemyDataList;
    int IQLevel = 0;
    REFLECT(RequestsByIqSet, EnemyDataList, IQLevel)

    /// Beginning with the second. Null when there are none.
    const EnemyRequestData* GetEnemyRequestData();

private:
    size_t _currentDataIndex = 0;
};

/// Each point has at most one living enemy, and gets the next one some time after its last: only while the player walks
/// inside, and never before anybody's eyes.
class SimpleEnemyLoopSpawner : public Object {
public:
    void Init(float spawnDelay, Ref<PlayerSMController> player, Ref<EnemySpawnService> enemySpawnService);
    void StartLoopSpawn() { StartLoopSpawn(0); }
    void StartLoopSpawn(float delay);
    /// For good. Those who are out stay.
    void Dispose();

    DECLARE_REFLECTION(SimpleEnemyLoopSpawner)

protected:
    /// For the next one. None when there is nobody to send.
    virtual Ptr<EnemyData> GetEnemyData() = 0;
    /// Seconds between two of them, wherever they come.
    virtual float Pause() const;

private:
    struct Place {
        Ref<InvisibleEnemySpawnPoint> Point;
        Ref<IEnemyDamageable> Enemy;
        float LastSpawnTime = 0;
    };
    void HandlePlayerEntered();
    void HandlePlayerLeft();
    void CheckPeriodically();
    void CheckAll();
    void HandleVisibilityChanged(const Ref<InvisibleEnemySpawnPoint>& point);
    void TrySpawn(Place& place);
    bool CanSpawn(const Place& place) const;
    void HandleGone(const Ref<IEnemyDamageable>& enemy);

    Optional<PlayerInteractionTrigger> _playerTrigger;
    std::vector<Ref<InvisibleEnemySpawnPoint>> _points;

    std::vector<Place> _places;
    float _spawnDelay = 0;
    float _lastGlobalSpawnTime = 0;
    bool _isPlayerInTrigger = false;
    bool _isSpawnStarted = false;
    Ref<PlayerSMController> _player;
    Ptr<SimpleEnemySpawner> _spawner;  // none before Init and after Dispose
    TimerHandle _delayedSpawnCheck;
    Subscriptions _area;
    Subscriptions _visibility;
};

/// Follows a group that was beaten.
class LevelEnemyLoopSpawner final : public SimpleEnemyLoopSpawner {
public:
    DECLARE_REFLECTION(LevelEnemyLoopSpawner, SimpleEnemyLoopSpawner)

private:
    Ptr<EnemyData> GetEnemyData() override;
    float Pause() const override { return std::max(_pause, SimpleEnemyLoopSpawner::Pause()); }

    std::vector<RequestsByIqSet> _requestsByIq;
    float _pause = 40;  // she meets the next one a few seconds later
};

/// In a raid all of them are stronger by its factors.
class RaidEnemyLoopSpawner final : public SimpleEnemyLoopSpawner {
public:
    void SetRequests(RequestsByIqSet requests, float hpMultiplier, float damageMultiplier);
    Ptr<EnemyData> GetEnemyData() override;
    REFLECT_DERIVED(RaidEnemyLoopSpawner, SimpleEnemyLoopSpawner)

private:
    RequestsByIqSet _requestsByIq;
    float _hpMultiplier = 1;
    float _damageMultiplier = 1;
};

}  // namespace game
