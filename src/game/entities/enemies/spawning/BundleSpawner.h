#pragma once

#include "game/entities/enemies/spawning/EnemyWave.h"
#include "game/entities/enemies/spawning/ZoneSpawnRequester.h"

namespace game {

/// Lets bundles of enemies come out at one place and go to end points of which each takes one of them. So there are
/// never more of them than end points: the next one waits until a body is gone.
class BundleSpawner final : public Object {
public:
    BundleSpawner(Ref<EnemySpawnService> spawnService, Ref<Transform> spawnPoint,
                  const std::vector<Ref<Transform>>& endPoints, EnemyAppearType appearType);

    Event<Ref<IEnemyDamageable>> OnSpawned;

    bool HasEndPoints() const { return _endPoints->HasAnyConfigured(); }
    /// Over when the last one is out and its pause has passed. At least one comes, whatever the count says.
    Task<> SpawnAsync(EnemyBundle bundle);

private:
    Ref<Transform> _spawnPoint;
    EnemyAppearType _appearType;
    Ptr<WaveEndPointReservation> _endPoints;
    Ptr<ZoneSpawnRequester> _requester;
};

}  // namespace game
