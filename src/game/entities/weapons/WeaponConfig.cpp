/*
 * Draws a random gun from the configured list.
 */
#include "game/entities/weapons/WeaponConfig.h"

#include "game/entities/weapons/WeaponData.h"

namespace game {

DEFINE_REFLECTION(EnemyRangeWeapon, NoBase, RangeWeapon)
DEFINE_REFLECTION(WeaponConfig, NoBase, EnemyRangeWeapon)
REGISTER_TYPE(WeaponConfig);

Ptr<WeaponData> EnemyRangeWeapon::GetRandomRangeWeapon() const {
    // Pick has no value for an empty list, which becomes null here.
    return Random::Shared().Pick(RangeWeapon).value_or(nullptr);
}

}  // namespace game
