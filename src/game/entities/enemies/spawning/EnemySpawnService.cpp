/*
 * Hands out enemies from pools that are kept by the id of their data, and makes a new one only
 * when the pool has none idle. An enemy leaves its pool through Get, is made ready in Send, and
 * comes back through Return, which hangs it under the pool root again. Prewarming fills the same
 * idle lists ahead of time. The pool root must be set before the first enemy is made, which the
 * installer does as soon as the service is created.
 */
#include "game/entities/enemies/spawning/EnemySpawnService.h"

#include "game/entities/enemies/EnemyColliderResolver.h"
#include "game/entities/enemies/EnemyData.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"
#include "game/entities/weapons/ObstacleColliderResolver.h"

namespace game {

DEFINE_REFLECTION(EnemySpawnServiceSceneInstaller, NoBase, _poolRoot)
REGISTER_TYPE(EnemySpawnServiceSceneInstaller);

EnemySpawnService::Pool* EnemySpawnService::PoolOf(const EnemyData& data) {
    if (!data.Prefab) {
        Log::Error("[EnemySpawnService] EnemyData '" + data.Id + "' has no Prefab assigned.");
        return nullptr;
    }
    // The first call for an id makes its entry. Later records with the same id share the pool and
    // its first prefab. The returned pointer stays good while other pools are added, since a
    // std::map doesn't move its elements.
    Pool& pool = _pools[data.Id];
    if (!pool.Prefab) pool.Prefab = data.Prefab;
    return &pool;
}

Ref<DefaultEnemyController> EnemySpawnService::Create(const Pool& pool, const Ptr<EnemyData>& data) {
    const Ref<SceneObject> body = _container.Instantiate(*pool.Prefab, {.Parent = _poolRoot});
    body->SetActive(false);
    const Ref<DefaultEnemyController> enemy = body->Get<DefaultEnemyController>();
    enemy->SetData(data);  // it needs a kind when it wakes
    return enemy;
}

Ref<DefaultEnemyController> EnemySpawnService::Get(const Ptr<EnemyData>& data) {
    Pool* pool = PoolOf(*data);
    if (!pool) return {};
    // Those that lay in the pool may have gone with whoever they belonged to.
    std::erase_if(pool->Idle, [](const auto& enemy) { return !enemy; });
    Ref<DefaultEnemyController> enemy;
    // Takes from the front while Return adds at the back, so the one that has lain longest goes
    // out first.
    if (pool->Idle.empty()) {
        enemy = Create(*pool, data);
    } else {
        enemy = pool->Idle.front();
        pool->Idle.erase(pool->Idle.begin());
    }
    // Under the inactive pool root it would stay asleep, so it has to leave before Send activates
    // it.
    enemy->Owner().SetParent({}, KeepWorld::Yes);
    return enemy;
}

Ref<DefaultEnemyController> EnemySpawnService::Send(const Ptr<EnemyData>& data, Vector3 place, Vector3 direction) {
    const Ref<DefaultEnemyController> enemy = Get(data);
    if (!enemy) return {};
    // A pooled enemy may have been made for another record with the same id, so the data is set
    // again at each sending.
    enemy->SetData(data);
    enemy->ResetHealth();
    enemy->Activate();
    enemy->ResetDamage();
    enemy->SetAt(place, direction);
    return enemy;
}

Ref<IEnemyDamageable> EnemySpawnService::SpawnGuard(const Ptr<EnemyData>& data, const Ref<Transform>& place,
                                                    Vector3 direction, const Ref<Transform>& zonePoint) {
    const Ref<DefaultEnemyController> enemy = Send(data, place->Position(), direction);
    if (!enemy) return {};
    // Done after Send has placed it, and KeepWorld leaves it standing there. As a child it goes
    // when the place goes, which is why Get drops the null entries.
    enemy->Owner().SetParent(Ref<SceneObject>(&place->Owner()), KeepWorld::Yes);
    enemy->ZoneIdle(zonePoint);
    return enemy;
}

void EnemySpawnService::Return(DefaultEnemyController& enemy) {
    std::vector<Ref<DefaultEnemyController>>& idle = _pools[enemy.Data()->Id].Idle;
    const Ref<DefaultEnemyController> self(&enemy);
    // A second return of the same enemy is ignored; otherwise it would lie in the list twice and
    // be given to two callers.
    if (std::ranges::find(idle, self) != idle.end()) return;
    enemy.Owner().SetParent(_poolRoot, KeepWorld::No);
    idle.push_back(self);
}

// The requests are taken by value because the coroutine still reads them in later frames, when the
// caller's list may be gone.
Task<> EnemySpawnService::PrewarmAsync(std::vector<EnemyPrewarmRequest> requests, int instancesPerFrame,
                                       CancelToken token) {
    int made = 0;
    for (const EnemyPrewarmRequest& request : requests) {
        if (!PoolOf(*request.Data)) continue;
        // Count is a level to reach and not a number to make: with 3 idle and a Count of 5, two
        // are made. The size is read again each round, since enemies may be taken or returned
        // during the waits. A cancel keeps those already made.
        while (static_cast<int>(_pools[request.Data->Id].Idle.size()) < request.Count) {
            if (token.IsCanceled()) co_return;
            Pool& pool = _pools[request.Data->Id];
            pool.Idle.push_back(Create(pool, request.Data));
            // The counter runs on across the requests. With 4 per frame, 3 of one kind and 1 of
            // the next fill a frame. Zero or less counts as 1, which also avoids a division by
            // zero.
            if (++made % std::max(instancesPerFrame, 1) == 0) co_await NextFrame();
        }
    }
}

void EnemySpawnServiceSceneInstaller::Install(Container& container) {
    container.Bind<EnemyColliderResolver>().ToSelf().Eager();
    container.Bind<ObstacleColliderResolver>().ToSelf().Eager();
    container.Bind<EnemySpawnService>().ToSelf().Eager().OnCreated(
        [root = _poolRoot](EnemySpawnService& service) { service.SetPoolRoot(root); });
}

}  // namespace game
