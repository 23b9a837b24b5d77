#pragma once

#include "game/inventory/ITotalPowerProvider.h"

namespace game {

/// The sum of two stats of the hero: InventoryPower and UnitPower.
class TotalPowerProvider final : public Object, public ITotalPowerProvider {
public:
    explicit TotalPowerProvider(ICharacterStatsProvider& stats) : _stats(stats) {}

    int GetTotalPowerValue() const override { return _power; }
    void RecalculateTotalPower() override;
    void SilenceRecalculateTotalPower() override;

private:
    ICharacterStatsProvider& _stats;
    int _power = 0;
};

}  // namespace game
