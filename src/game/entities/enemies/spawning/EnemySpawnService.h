#pragma once

namespace game {

class DefaultEnemyController;
class EnemyData;

/// So many of a kind shall lie ready.
struct EnemyPrewarmRequest {
    Ptr<EnemyData> Data;
    int Count = 0;
};

/// Makes the enemies of a scene, and keeps those that are out of the game for the next time. Each kind has its pool.
class EnemySpawnService final : public Object {
public:
    explicit EnemySpawnService(Container& container) : _container(container) {}
    /// Where they lie; its object is inactive, so that none of them wakes.
    void SetPoolRoot(Ref<SceneObject> poolRoot) { _poolRoot = std::move(poolRoot); }

    /// A new life, whole and armed. It stands there and does nothing until one of its beginnings is called
    /// (DefaultEnemyController). None for a kind without a body.
    Ref<DefaultEnemyController> Send(const Ptr<EnemyData>& data, Vector3 place, Vector3 direction);
    /// One that belongs to its place, and goes with it. It guards the zone point. None for a kind without a body.
    Ref<IEnemyDamageable> SpawnGuard(const Ptr<EnemyData>& data, const Ref<Transform>& place, Vector3 direction,
                                     const Ref<Transform>& zonePoint);
    /// By the enemy itself, once it is out of the game.
    void Return(DefaultEnemyController& enemy);
    /// Fills the pools up, so many a frame.
    Task<> PrewarmAsync(std::vector<EnemyPrewarmRequest> requests, int instancesPerFrame, CancelToken token = {});

private:
    struct Pool {
        Ptr<SceneObject> Prefab;  // of the first record with this id
        std::vector<Ref<DefaultEnemyController>> Idle;
    };
    /// Null, with an error line, for a kind without a body.
    Pool* PoolOf(const EnemyData& data);
    Ref<DefaultEnemyController> Get(const Ptr<EnemyData>& data);
    Ref<DefaultEnemyController> Create(const Pool& pool, const Ptr<EnemyData>& data);

    Container& _container;
    Ref<SceneObject> _poolRoot;
    std::map<std::string, Pool, std::less<>> _pools;  // by the kind's id
};

/// What a scene needs for enemies. Its object is the root of the pools.
class EnemySpawnServiceSceneInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;
    DECLARE_REFLECTION(EnemySpawnServiceSceneInstaller)

private:
    Ref<SceneObject> _poolRoot;
};

}  // namespace game
