/*
 * Keeps the turret stands that have signed in and searches them for the nearest, if wanted only
 * among those with an affordable upgrade. Listeners hear OnChanged when a stand comes or goes, but
 * not when an upgrade becomes affordable.
 */
#include "game/raids/buildspots/TurretRegistry.h"

#include "engine/objects/Transform.h"
#include "game/raids/buildspots/GlobalTurretUpgradeController.h"

#include <algorithm>

namespace game {

void TurretRegistry::Register(GlobalTurretUpgradeController& turret) {
    const Ref<GlobalTurretUpgradeController> added(turret);
    // Signing in twice changes nothing and raises no event.
    if (std::ranges::find(_turrets, added) != _turrets.end()) return;
    _turrets.push_back(added);
    OnChanged();
}
void TurretRegistry::Unregister(GlobalTurretUpgradeController& turret) {
    if (std::erase(_turrets, Ref<GlobalTurretUpgradeController>(turret)) > 0) OnChanged();
}

// The origin doesn't matter here, only whether any stand is found.
bool TurretRegistry::HasAnyAffordableUpgrade() const { return static_cast<bool>(GetNearest({}, true)); }

Ref<GlobalTurretUpgradeController> TurretRegistry::GetNearest(Vector3 origin, bool affordableOnly) const {
    Ref<GlobalTurretUpgradeController> nearest;
    float least = std::numeric_limits<float>::max();
    for (const Ref<GlobalTurretUpgradeController>& turret : _turrets) {
        if (!turret || (affordableOnly && !turret->HasAffordableUpgrade())) continue;
        // Squared lengths keep the same order without a root: 3 and 4 along two axes give 25.
        const float distance = (turret->Owner().Transform().Position() - origin).SqrLength();
        // At equal distance the stand that signed in first wins.
        if (distance >= least) continue;
        nearest = turret;
        least = distance;
    }
    return nearest;
}

}  // namespace game
