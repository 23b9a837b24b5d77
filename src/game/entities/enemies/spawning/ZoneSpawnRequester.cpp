/*
 * Sends enemies to end points and keeps track of which points are taken. The caller claims a point
 * and puts it into the request, and from then on the requester sees to its release, either at once
 * when no enemy could be made or when the enemy despawns. The held list ties enemy, point and
 * reservation together until then.
 */
#include "game/entities/enemies/spawning/ZoneSpawnRequester.h"

#include "game/entities/enemies/EnemyData.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"
#include "game/entities/enemies/spawning/EnemySpawnService.h"

namespace game {

WaveEndPointReservation::WaveEndPointReservation(const std::vector<Ref<Transform>>& endPoints) {
    for (const Ref<Transform>& point : endPoints) {
        if (point && std::ranges::count(_free, point) == 0) _free.push_back(point);
    }
}

Ref<Transform> WaveEndPointReservation::Claim() {
    if (_free.empty()) return {};
    // Copied to the reserved list before it is popped, because front is only a reference into the
    // queue.
    _reserved.push_back(_free.front());
    _free.pop_front();
    return _reserved.back();
}

void WaveEndPointReservation::Release(const Ref<Transform>& point) {
    // Only a point that was really reserved goes back, so a second release can't put it into the
    // queue twice.
    if (point && std::erase(_reserved, point) > 0) _free.push_back(point);
}

Ref<IEnemyDamageable> ZoneSpawnRequester::Spawn(const Request& request) {
    const Ref<DefaultEnemyController> enemy = _spawnService->Send(request.Data, request.Position, request.Forward);
    if (!enemy) {
        if (request.Reservation) request.Reservation->Release(request.EndPoint);
        return {};
    }
    enemy->SetAppearType(request.AppearType);
    enemy->ZoneAppear(request.EndPoint);
    _held.push_back({enemy, request.EndPoint, request.Reservation});
    enemy->OnDespawned.Add(Bind<&ZoneSpawnRequester::FreeEndPoint>(this));
    return enemy;
}

void ZoneSpawnRequester::FreeEndPoint(const Ref<IEnemyDamageable>& enemy) {
    std::erase_if(_held, [&enemy](const Held& held) {
        // Entries whose enemy no longer exists are cleared as well, whichever enemy the event is
        // about, so their points don't stay taken.
        if (held.Enemy && held.Enemy != enemy) return false;
        if (held.Reservation) held.Reservation->Release(held.EndPoint);
        return true;
    });
}

}  // namespace game
