/*
 * Works out the numbers on a unit's card for one level. Resolve takes the attributes from the
 * unit's tables, multiplies a ranged unit's damage by the bullets in one shot, and only then turns
 * damage into damage per second.
 */
#include "game/entities/squad/SquadUnitStats.h"

#include "game/entities/squad/UnitSquadData.h"
#include "game/entities/weapons/CombatStats.h"
#include "game/entities/weapons/WeaponData.h"
#include "game/entities/weapons/shots/BulletSpawnPatterns.h"

namespace game {

namespace {

/// Each of them does the whole damage.
int BulletsOfShot(const UnitSquadData& unit) {
    // No weapon, or one of another type, counts as a single bullet.
    const auto* gun = dynamic_cast<const NpcWeaponData*>(unit.RangeWeaponData.Get());
    if (!gun) return 1;
    std::vector<BulletFirePoint> bullets;
    gun->BuildBulletSpawnPattern({})->Resolve({}, bullets);
    return static_cast<int>(bullets.size());
}

}  // namespace

SquadUnitStatSnapshot SquadUnitStatSnapshotResolver::Resolve(const UnitSquadData& unit, int level) {
    MainUnitAttributes attributes = unit.GetMainUnitAttributes(level);
    if (unit.IsRangeWeapon) attributes.Damage *= BulletsOfShot(unit);
    return {.Power = attributes.Power,
            .WeaponDps = ResolveWeaponDps(unit.IsRangeWeapon, attributes),
            .Health = attributes.Health,
            .ToolDamage = attributes.ToolDamage};
}

int SquadUnitStatSnapshotResolver::ResolveWeaponDps(bool isRangeWeapon, const MainUnitAttributes& attributes) {
    constexpr float MeleeDpsMultiplier = 2.15f;
    const auto damage = static_cast<float>(attributes.Damage);
    if (!isRangeWeapon) return RoundToInt(damage * MeleeDpsMultiplier);
    // With 10 damage, 3 bullets and a delay of 0.5 s, Resolve passes in 30 and gets 2 * 30 = 60.
    // The check keeps a zero delay from dividing.
    return attributes.WeaponDelay > 0 ? RoundToInt(1 / attributes.WeaponDelay * damage) : 0;
}

}  // namespace game
