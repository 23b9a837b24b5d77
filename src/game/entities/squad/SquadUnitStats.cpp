#include "game/entities/squad/SquadUnitStats.h"

#include "game/entities/squad/UnitSquadData.h"

namespace game {

SquadUnitStatSnapshot SquadUnitStatSnapshotResolver::Resolve(const UnitSquadData& unit, int level) {
    const MainUnitAttributes attributes = unit.GetMainUnitAttributes(level);
    return {.Power = attributes.Power,
            .WeaponDps = ResolveWeaponDps(unit.IsRangeWeapon, attributes),
            .Health = attributes.Health,
            .ToolDamage = attributes.ToolDamage};
}

int SquadUnitStatSnapshotResolver::ResolveWeaponDps(bool isRangeWeapon, const MainUnitAttributes& attributes) {
    constexpr float MeleeDpsMultiplier = 2.15f;
    const auto damage = static_cast<float>(attributes.Damage);
    if (!isRangeWeapon) return RoundToInt(damage * MeleeDpsMultiplier);
    return attributes.WeaponDelay > 0 ? RoundToInt(1 / attributes.WeaponDelay * damage) : 0;
}

}  // namespace game
