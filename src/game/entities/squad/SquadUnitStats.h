#pragma once

namespace game {

struct MainUnitAttributes;

/// What a unit's card tells of its strength at one level.
struct SquadUnitStatSnapshot {
    int Power = 0;
    int WeaponDps = 0;
    int Health = 0;
    int ToolDamage = 0;
};

struct SquadUnitStatSnapshotResolver {
    static SquadUnitStatSnapshot Resolve(const UnitSquadData& unit, int level);
    /// 0 for a gun that never shoots.
    static int ResolveWeaponDps(bool isRangeWeapon, const MainUnitAttributes& attributes);
};

}  // namespace game
