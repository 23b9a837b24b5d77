#include "game/entities/weapons/WeaponConfig.h"

#include "engine/data/TypeRegistry.h"
#include "engine/math/Random.h"
#include "game/audio/AudioData.h"
#include "game/entities/weapons/WeaponData.h"

namespace game {

DEFINE_REFLECTION(WeaponData, BaseUpgradeData, Shots, AnimationSet, ScaleImpact, MinFireRate, MaxFireRate,
                  RangeWeaponFireRateStep)
DEFINE_REFLECTION(NpcWeaponData, WeaponData, WeaponVisualType, Damage, Delay, CritChance, CritDamageMultiplier,
                  PushForce, Radius, SpreadPattern, SpreadAngle, BulletCount, ConeHalfAngle)
REGISTER_TYPE(NpcWeaponData);
DEFINE_REFLECTION(EnemyRangeWeapon, NoBase, RangeWeapon)
DEFINE_REFLECTION(WeaponConfig, NoBase, EnemyRangeWeapon)
REGISTER_TYPE(WeaponConfig);

Ptr<WeaponData> EnemyRangeWeapon::GetRandomRangeWeapon() const {
    return Random::Shared().Pick(RangeWeapon).value_or(nullptr);
}

}  // namespace game
