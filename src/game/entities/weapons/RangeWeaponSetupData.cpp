/*
 * Registers a gun's object and its aim point, with the fields reflection may reach.
 */
#include "game/entities/weapons/RangeWeaponSetupData.h"

#include "game/entities/weapons/AimPoint.h"

namespace game {

DEFINE_REFLECTION(RangeWeaponSetupData, NoBase, FirePoint, MuzzleShoot, Bullets)
REGISTER_TYPE(AimPoint);
REGISTER_TYPE(RangeWeaponSetupData);

}  // namespace game
