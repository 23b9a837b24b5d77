/*
 * Registers the turret's config asset and its projectile part with their reflected fields.
 */
#include "game/turrets/TurretConfig.h"

namespace game {

DEFINE_REFLECTION(TurretProjectileConfig, NoBase, BulletPrefab, PushForce, ScaleImpact)
DEFINE_REFLECTION(TurretConfig, NoBase, Stats, Overlap, Projectile, Reload, Rotation, Audio)
REGISTER_TYPE(TurretConfig);

}  // namespace game
