/*
 * Describes guns as data and builds from it the small objects that work out damage, pause, crits,
 * spread, push and reach. Callers use the same Build methods for every gun: those of the hero hand
 * the stats on, while those of everybody else ignore them and pass their own fields. What is built
 * from fixed numbers gets them at that moment, so SetDamage and SetDelay have to be called before
 * the matching Build method.
 */
#include "game/entities/weapons/WeaponData.h"

#include "game/audio/AudioData.h"
#include "game/entities/weapons/RangeWeaponSetupData.h"
#include "game/entities/weapons/shots/BulletSpawnPatterns.h"
#include "game/entities/weapons/shots/StaticShotResolvers.h"
#include "game/entities/weapons/shots/StatsShotResolvers.h"

namespace game {

DEFINE_REFLECTION(WeaponData, BaseUpgradeData, BulletPrefab, Shots, SetupData, AnimationSet, ScaleImpact, MinFireRate,
                  MaxFireRate, RangeWeaponFireRateStep, FirePattern)
DEFINE_REFLECTION(PlayerWeaponData, WeaponData, SpreadPattern)
DEFINE_REFLECTION(NpcWeaponData, WeaponData, WeaponVisualType, Damage, Delay, CritChance, CritDamageMultiplier,
                  PushForce, Radius, SpreadPattern, SpreadAngle, BulletCount, ConeHalfAngle, BulletSpawnPattern)
REGISTER_TYPE(PlayerWeaponData);
// Only the two concrete classes are registered, as WeaponData is abstract and cannot be created by
// itself.
REGISTER_TYPE(NpcWeaponData);

Ptr<WeaponData> WeaponData::Clone() const {
    const Ptr<WeaponData> copy = ::engine::Clone(*this);
    // Cloned separately, so that the copy counts its shots apart from the original. A gun without
    // a pattern stays without one.
    if (FirePattern) copy->FirePattern = ::engine::Clone(*FirePattern);
    return copy;
}

// The hero's

std::unique_ptr<IDamageResolver> PlayerWeaponData::BuildDamageResolver(const CombatStats& stats) const {
    return std::make_unique<StatsDamageResolver>(stats);
}
std::unique_ptr<IDelayResolver> PlayerWeaponData::BuildDelayResolver(const CombatStats& stats) const {
    // Takes the fire pattern besides the stats, as the pattern belongs to the gun and not to the
    // hero.
    return std::make_unique<StatsDelayResolver>(stats, FirePattern);
}
std::unique_ptr<ICritResolver> PlayerWeaponData::BuildCritResolver(const CombatStats& stats) const {
    return std::make_unique<StatsCritResolver>(stats);
}
Ptr<const IBulletSpawnPattern> PlayerWeaponData::BuildBulletSpawnPattern(const CombatStats& stats) const {
    // Only Shotgun gets a cone; any other value, also one added to the enum later, falls through
    // to the plain spread.
    if (SpreadPattern == SpreadPatternType::Shotgun) return New<StatsConeBulletPattern>(stats);
    return New<StatsSpreadBulletPattern>(stats);
}
std::unique_ptr<IPushForceResolver> PlayerWeaponData::BuildPushForceResolver(const CombatStats& stats) const {
    return std::make_unique<StatsPushForceResolver>(stats);
}
std::unique_ptr<IAttackRadiusResolver> PlayerWeaponData::BuildAttackRadiusResolver(const CombatStats& stats) const {
    return std::make_unique<StatsAttackRadiusResolver>(stats);
}

// Everybody else's

std::unique_ptr<IDamageResolver> NpcWeaponData::BuildDamageResolver(const CombatStats&) const {
    return std::make_unique<StaticDamageResolver>(Damage);
}
std::unique_ptr<IDelayResolver> NpcWeaponData::BuildDelayResolver(const CombatStats&) const {
    // The resolver gets this data's own pattern, not a copy, so whoever needs a separate count has
    // to Clone the data first.
    return std::make_unique<StaticDelayResolver>(Delay, FirePattern);
}
std::unique_ptr<ICritResolver> NpcWeaponData::BuildCritResolver(const CombatStats&) const {
    return std::make_unique<StaticCritResolver>(CritChance, CritDamageMultiplier);
}
Ptr<const IBulletSpawnPattern> NpcWeaponData::BuildBulletSpawnPattern(const CombatStats&) const {
    // A pattern set in the data wins over SpreadPattern and its numbers. Without one, Shotgun with
    // the default values builds a cone from 6 bullets and a half angle of 15, thus 30 from edge to
    // edge, and Normal uses only SpreadAngle, 10 by default.
    if (BulletSpawnPattern) return BulletSpawnPattern;
    if (SpreadPattern == SpreadPatternType::Shotgun) return New<ConeBulletPattern>(BulletCount, ConeHalfAngle);
    return New<SpreadBulletPattern>(SpreadAngle);
}
std::unique_ptr<IPushForceResolver> NpcWeaponData::BuildPushForceResolver(const CombatStats&) const {
    return std::make_unique<StaticPushForceResolver>(PushForce);
}
std::unique_ptr<IAttackRadiusResolver> NpcWeaponData::BuildAttackRadiusResolver(const CombatStats&) const {
    return std::make_unique<StaticAttackRadiusResolver>(Radius);
}

}  // namespace game
