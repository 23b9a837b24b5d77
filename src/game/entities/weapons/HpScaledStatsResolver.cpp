/*
 * Adds to a stat's value the bonuses that depend on health: Resolve goes through the entries, and
 * Bonus turns each matching one into a fraction of the value.
 */
#include "game/entities/weapons/HpScaledStatsResolver.h"

#include "game/economy/stats/ICharacterStatsProvider.h"
#include "game/entities/character/model/CharacterHpPercentProvider.h"

namespace game {

REGISTER_TYPE(HpScaledStatsConfig);

float HpScaledStatsResolver::Resolve(StatID stat, float value) const {
    if (!_config) return value;
    float result = value;
    for (const BerserkStatEntry& entry : _config->Config().Entries) {
        // Each bonus is taken from the original value, not from the growing result: two of 0.1
        // make 100 into 120, not 121.
        if (entry.StatsToControl == stat) result += Bonus(entry) * value;
    }
    return result;
}

float HpScaledStatsResolver::Bonus(const BerserkStatEntry& entry) const {
    const Ref<Stat> bonus = _stats.GetStat(entry.StatsBonusValue);
    const float range = entry.HpMax - entry.HpMin;
    // Equal or swapped bounds give no bonus, which also keeps a zero out of the division below.
    if (!bonus || bonus->TotalFloatValue() <= 0 || range <= 0) return 0;
    // With bounds 0.2 and 0.6 and health at 0.3, t is 0.25. A bonus stat of 40 then gives 0.1 if
    // it peaks at full health and 0.3 if it peaks at low health.
    const float t = Clamp01((_hpPercent.HpPercent() - entry.HpMin) / range);
    return bonus->TotalFloatValue() / 100 * (entry.Mode == BerserkInterpolationMode::PeaksAtFullHp ? t : 1 - t);
}

}  // namespace game
