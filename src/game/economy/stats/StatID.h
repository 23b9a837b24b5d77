/*
 * Names the stats and the ways a modifier can act on one, as plain keys for the rest of the stats
 * code. A StatsRegistry looks its stats up by StatID, and the entries of a StatsDataScriptable use
 * the same ids. Each enum is followed by a reflection list that repeats its enumerators, so a new
 * one has to be entered in both places. The numbers are written out and have gaps, so a position
 * in a list is not a value.
 */
#pragma once

namespace game {

/// The numbers stand in stored data and remote tables, so they never change.
enum class StatID {
    // Also the id that a StatData entry has until it is given another.
    None = 0,
    Health = 1,
    AttackDamage = 2,
    AttackSpeed = 3,
    AttackRange = 4,
    MoveSpeed = 5,
    CritChance = 6,
    RadProtection = 10,
    UnitPower = 11,
    DamageMultiplier = 12,
    ShootDelayMultiplier = 13,
    ReloadDuration = 14,
    AmmoCapacity = 15,
    HealthRegeneration = 16,
    InventoryPower = 17,
    CritDamage = 18,

    // 19 is left out before this group, as 7 to 9 are further up. A new stat gets a free number of
    // its own and shifts none of the others.
    TransportFuelCapacity = 20,
    TransportRefuelSpeed = 21,
    TransportTrunkSlots = 22,
    TransportHp = 23,
    TransportTrunkStackCapacity = 24,
    SlowSpeedCoef = 25,

    ShootDelay = 31,
    SpreadAngle = 32,
    ShotgunBulletCount = 33,
    PushForce = 34,
    ComboDamage = 35,
    RicochetChance = 36,
    RicochetCount = 37,
    RicochetDamage = 38,
    ComboStacks = 39,
    BulletPenetrationsCount = 101,
    BulletPenetrationDamageMultiplier = 102,
    DamagePerUnitDistance = 110,
    DownscaleDamagePerDistance = 111,
    DamageResist = 120,
    DamageBlock = 121,
    Multishot = 130,

    // Bonuses that count only while the health is high (Stability) or low (Berserker).
    DamageStability90 = 140,
    DamageBerserker50 = 141,
    AttackSpeedStability90 = 142,
    AttackSpeedBerserker50 = 143,
    CritDamageStability90 = 144,
    CritDamageBerserker50 = 145,
    CritChanceStability90 = 146,
    CritChanceBerserker50 = 147,
    ArmorStability90 = 148,
    ArmorBerserker50 = 149,
    DamageBlockStability90 = 150,
    DamageBlockBerserker50 = 151,
    MultishotStability90 = 152,
    MultishotBerserker50 = 153,
};
// Holds the names in the order of the enum, but not the numbers: ShootDelay comes right after
// SlowSpeedCoef here, while their values are 31 and 25.
REFLECT_ENUM(StatID, None, Health, AttackDamage, AttackSpeed, AttackRange, MoveSpeed, CritChance, RadProtection,
             UnitPower, DamageMultiplier, ShootDelayMultiplier, ReloadDuration, AmmoCapacity, HealthRegeneration,
             InventoryPower, CritDamage, TransportFuelCapacity, TransportRefuelSpeed, TransportTrunkSlots, TransportHp,
             TransportTrunkStackCapacity, SlowSpeedCoef, ShootDelay, SpreadAngle, ShotgunBulletCount, PushForce,
             ComboDamage, RicochetChance, RicochetCount, RicochetDamage, ComboStacks, BulletPenetrationsCount,
             BulletPenetrationDamageMultiplier, DamagePerUnitDistance, DownscaleDamagePerDistance, DamageResist,
             DamageBlock, Multishot, DamageStability90, DamageBerserker50, AttackSpeedStability90,
             AttackSpeedBerserker50, CritDamageStability90, CritDamageBerserker50, CritChanceStability90,
             CritChanceBerserker50, ArmorStability90, ArmorBerserker50, DamageBlockStability90, DamageBlockBerserker50,
             MultishotStability90, MultishotBerserker50);

/// How a modifier changes a stat; Stat.h has the formula.
enum class StatModifierType { None = 0, BaseFlatBonus = 1, Multiplier = 2, FlatBonus = 3, GlobalMultiplier = 4 };
// The same rule as for StatID: an enumerator missing here is unknown to reflection.
REFLECT_ENUM(StatModifierType, None, BaseFlatBonus, Multiplier, FlatBonus, GlobalMultiplier);

}  // namespace game
