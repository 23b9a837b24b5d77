/*
 * Sends a bundle out one enemy at a time, as a coroutine that pauses between them. Each spawn
 * claims an end point first and passes the reservation along with it. All calls of SpawnAsync on
 * one spawner share these points.
 */
#include "game/entities/enemies/spawning/BundleSpawner.h"

#include "game/entities/enemies/spawning/EnemySpawnService.h"

namespace game {

BundleSpawner::BundleSpawner(Ref<EnemySpawnService> spawnService, Ref<Transform> spawnPoint,
                             const std::vector<Ref<Transform>>& endPoints, EnemyAppearType appearType)
    : _spawnPoint(std::move(spawnPoint)),
      _appearType(appearType),
      _endPoints(New<WaveEndPointReservation>(endPoints)),
      _requester(New<ZoneSpawnRequester>(std::move(spawnService))) {}

Task<> BundleSpawner::SpawnAsync(EnemyBundle bundle) {
    // Without end points the wait in the loop would have nothing to wait for.
    if (!bundle.Data || !HasEndPoints()) co_return;
    for (int left = std::max(bundle.Count, 1); left > 0; --left) {
        if (!_endPoints->HasFree()) co_await Until([this] { return _endPoints->HasFree(); });
        const Ref<IEnemyDamageable> enemy = _requester->Spawn({.Data = bundle.Data,
                                                               .Position = _spawnPoint->Position(),
                                                               .Forward = _spawnPoint->Forward(),
                                                               .EndPoint = _endPoints->Claim(),
                                                               .AppearType = _appearType,
                                                               .Reservation = _endPoints});
        // A failed spawn still uses up its turn and its pause; it is not tried again.
        if (enemy) OnSpawned(enemy);
        if (bundle.DelayPerUnit > 0) co_await Seconds(bundle.DelayPerUnit);
    }
}

}  // namespace game
