/*
 * Works out how much of a blow reaches the hero, from two of her stats, each adjusted by her
 * health where a resolver is given.
 */
#include "game/entities/weapons/ArmorDamageResolver.h"

#include "game/economy/stats/ICharacterStatsProvider.h"
#include "game/entities/weapons/IHpScaledStatsResolver.h"

namespace game {

// With a block of 10 and a resistance of 25, a blow of 50 leaves 40 * 75 / 100 = 30. Rounding
// comes last, so fractions of the stats count.
int ArmorDamageResolver::Resolve(int incomingDamage) const {
    const float unblocked = static_cast<float>(incomingDamage) - ValueOf(StatID::DamageBlock);
    return std::max(0, RoundToInt(unblocked * (100 - ValueOf(StatID::DamageResist)) / 100));
}

// A missing stat counts as 0, yet still passes through the resolver.
float ArmorDamageResolver::ValueOf(StatID id) const {
    const Ref<Stat> stat = _statsProvider.GetStat(id);
    const float value = stat ? stat->TotalFloatValue() : 0;
    return _hpScaledStats ? _hpScaledStats->Resolve(id, value) : value;
}

}  // namespace game
