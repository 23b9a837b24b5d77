/*
 * Makes the turret's settings known to reflection and finds a single stat among them.
 */
#include "game/raids/turrets/TurretConfig.h"

namespace game {

DEFINE_REFLECTION(TurretProjectileConfig, NoBase, BulletPrefab, PushForce, ScaleImpact)
DEFINE_REFLECTION(TurretConfig, NoBase, Stats, Overlap, Projectile, Reload, Rotation, Audio)
REGISTER_TYPE(TurretConfig);

const StatData* TurretConfig::GetStatData(StatID id) const {
    // Searched from the back: of two entries with the same id the later one counts.
    const auto found = std::find_if(Stats.rbegin(), Stats.rend(), [id](const StatData& stat) { return stat.Id == id; });
    return found == Stats.rend() ? nullptr : &*found;
}

}  // namespace game
