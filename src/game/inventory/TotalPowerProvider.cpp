/*
 * Adds two stats and rounds only the sum, so 10.4 and 5.3 give 16 and not 15; a missing stat adds
 * nothing.
 */
#include "game/inventory/TotalPowerProvider.h"

#include "game/economy/stats/ICharacterStatsProvider.h"

namespace game {

void TotalPowerProvider::SilenceRecalculateTotalPower() {
    float power = 0;
    for (const StatID part : {StatID::InventoryPower, StatID::UnitPower}) {
        if (const Ref<Stat> stat = _stats.GetStat(part)) power += stat->TotalFloatValue();
    }
    _power = RoundToInt(power);
}

void TotalPowerProvider::RecalculateTotalPower() {
    const int before = _power;
    SilenceRecalculateTotalPower();
    // Silent when the rounded power is the same.
    if (_power != before) OnValueChanged(before, _power);
}

}  // namespace game
