/*
 * Registers the level assets and turns an upgrade option's bonuses into modifiers on a turret's
 * stats. All modifiers of one call carry the same source.
 */
#include "game/turrets/TurretLevels.h"

#include "game/economy/stats/StatsRegistry.h"

namespace game {

DEFINE_REFLECTION(TurretLevels, NoBase, UpgradeBundles, SingleOptionUpgradeBundles)
REGISTER_TYPE(TurretLevels);
DEFINE_REFLECTION(TurretKindLevels, NoBase, UpgradeBundles)
REGISTER_TYPE(TurretKindLevels);

void TurretUpgradeOption::ApplyTo(const StatsRegistry& stats, const Ref<IStatModifySource>& source) const {
    for (const StatModifierData& bonus : StatBonuses) {
        // A value of 0 adds no modifier, whatever its type.
        if (bonus.Value == 0 || bonus.ModifierType == StatModifierType::None) continue;
        if (const Ref<Stat> stat = stats.GetStat(bonus.StatId)) {
            stat->AddModifier(bonus.ModifierType, bonus.Value, source);
        }
    }
}

}  // namespace game
