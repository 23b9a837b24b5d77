#pragma once

#include "game/entities/enemies/IEnemyDamageable.h"
#include "game/entities/enemies/model/EnemyAppearType.h"

namespace game {

class EnemyData;
class EnemySpawnService;

/// Places that enemies of a wave end at, each held by at most one of them. Those given back first are handed out first.
class WaveEndPointReservation final : public Object {
public:
    /// What is missing or there twice is left out.
    explicit WaveEndPointReservation(const std::vector<Ref<Transform>>& endPoints);

    bool HasAnyConfigured() const { return !_free.empty() || !_reserved.empty(); }
    bool HasFree() const { return !_free.empty(); }
    /// None when all are held.
    Ref<Transform> Claim();
    /// Ignores points that nobody holds.
    void Release(const Ref<Transform>& point);

private:
    std::deque<Ref<Transform>> _free;
    std::vector<Ref<Transform>> _reserved;
};

/// Lets enemies come out somewhere and walk to a place that they guard from then on.
class ZoneSpawnRequester final : public Object {
public:
    explicit ZoneSpawnRequester(Ref<EnemySpawnService> spawnService) : _spawnService(std::move(spawnService)) {}

    struct Request {
        Ptr<EnemyData> Data;
        Vector3 Position;
        Vector3 Forward;
        Ref<Transform> EndPoint;  // claimed by the caller
        EnemyAppearType AppearType = EnemyAppearType::Wall;
        Ref<WaveEndPointReservation> Reservation;
    };
    /// The end point is free again when the enemy's body is gone. None for a kind without a body: then it is at once.
    Ref<IEnemyDamageable> Spawn(const Request& request);

private:
    struct Held {
        Ref<IEnemyDamageable> Enemy;
        Ref<Transform> EndPoint;
        Ref<WaveEndPointReservation> Reservation;
    };
    void FreeEndPoint(const Ref<IEnemyDamageable>& enemy);

    Ref<EnemySpawnService> _spawnService;
    std::vector<Held> _held;
};

}  // namespace game
