/*
 * Reads the hero's stats for fights and copes with an absent provider, stat or health resolver.
 */
#include "game/entities/weapons/CombatStats.h"

#include "game/economy/stats/ICharacterStatsProvider.h"
#include "game/entities/weapons/IHpScaledStatsResolver.h"

namespace game {

bool CombatStats::Has(StatID id) const { return Provider && Provider->GetStat(id); }

// The substitute stands in only for an absent stat; one whose total is 0 gives 0.
float CombatStats::Total(StatID id, float missing) const {
    const Ref<Stat> stat = Provider ? Provider->GetStat(id) : nullptr;
    return stat ? stat->TotalFloatValue() : missing;
}

// The substitute for a missing stat is scaled as well.
float CombatStats::Scaled(StatID id, float missing) const {
    const float total = Total(id, missing);
    return HpScaled ? HpScaled->Resolve(id, total) : total;
}

}  // namespace game
