/*
 * Keeps the turret stands that have registered, each at most once, and finds the nearest one by a
 * walk over the whole list. OnChanged() follows only a real change: registering twice or removing
 * a stranger stays silent.
 */
#include "game/turrets/buildspots/TurretRegistry.h"

namespace game {

void TurretRegistry::Register(ITurretUpgradeStand& turret) {
    const Ref<ITurretUpgradeStand> added(turret);
    if (std::ranges::find(_turrets, added) != _turrets.end()) return;
    _turrets.push_back(added);
    OnChanged();
}
void TurretRegistry::Unregister(ITurretUpgradeStand& turret) {
    if (std::erase(_turrets, Ref<ITurretUpgradeStand>(turret)) > 0) OnChanged();
}

// Any origin would do, since only whether something is found counts.
bool TurretRegistry::HasAnyAffordableUpgrade() const { return static_cast<bool>(GetNearest({}, true)); }

Ref<ITurretUpgradeStand> TurretRegistry::GetNearest(Vector3 origin, bool affordableOnly) const {
    Ref<ITurretUpgradeStand> nearest;
    float least = std::numeric_limits<float>::max();
    for (const Ref<ITurretUpgradeStand>& turret : _turrets) {
        // Distances stay squared, which keeps their order: 3 and 4 compare as 9 and 16. On a tie
        // the one registered earlier stays.
        if (!turret || (affordableOnly && !turret->HasAffordableUpgrade())) continue;
        const float distance = (turret->CameraTarget()->Position() - origin).SqrLength();
        if (distance >= least) continue;
        nearest = turret;
        least = distance;
    }
    return nearest;
}

}  // namespace game
