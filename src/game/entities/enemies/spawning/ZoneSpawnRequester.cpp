#include "game/entities/enemies/spawning/ZoneSpawnRequester.h"

#include "game/entities/enemies/EnemyData.h"
#include "game/entities/enemies/spawning/EnemySpawnService.h"

namespace game {

WaveEndPointReservation::WaveEndPointReservation(const std::vector<Ref<Transform>>& endPoints) {
    for (const Ref<Transform>& point : endPoints) {
        if (point && std::ranges::count(_free, point) == 0) _free.push_back(point);
    }
}

Ref<Transform> WaveEndPointReservation::Claim() {
    if (_free.empty()) return {};
    _reserved.push_back(_free.front());
    _free.pop_front();
    return _reserved.back();
}

void WaveEndPointReservation::Release(const Ref<Transform>& point) {
    if (point && std::erase(_reserved, point) > 0) _free.push_back(point);
}

Ref<IEnemyDamageable> ZoneSpawnRequester::Spawn(const Request& request) {
    const Ref<IWaveSpawner> spawned = _spawnService->Get(request.Data);
    const Ref<IEnemyDamageable> enemy = Cast<IEnemyDamageable>(spawned);
    if (!enemy) {
        if (request.Reservation) request.Reservation->Release(request.EndPoint);
        return {};
    }
    spawned->SetData(request.Data);
    spawned->ResetHealth();
    spawned->Activate();
    spawned->ResetDamage();
    spawned->SetAt(request.Position, request.Forward);
    spawned->SetAppearType(request.AppearType);
    spawned->ZoneAppear(request.EndPoint);
    _held.push_back({enemy, request.EndPoint, request.Reservation});
    enemy->OnDespawned.Add(Bind<&ZoneSpawnRequester::FreeEndPoints>(this));
    return enemy;
}

void ZoneSpawnRequester::FreeEndPoints() {
    std::erase_if(_held, [this](const Held& held) {
        if (held.Enemy && held.Enemy->GetTransform()->Owner().IsActive()) return false;
        if (held.Enemy) held.Enemy->OnDespawned.Remove(Bind<&ZoneSpawnRequester::FreeEndPoints>(this));
        if (held.Reservation) held.Reservation->Release(held.EndPoint);
        return true;
    });
}

}  // namespace game
