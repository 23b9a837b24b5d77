#pragma once

#include "game/progression/choices/ChoiceOption.h"

namespace game {

class StatsRegistry;
struct StatModifierData;
struct TurretUpgradeBundle;

/// What a card says about a turret.
struct TurretCardData {
    Ptr<BaseTurretData> Turret;  // none: there is nothing to choose
    int Level = 1;
    Ptr<StatsRegistry> Stats;
    std::span<const StatModifierData> Bonuses;  // what the option would add to them
};

/// The choice of a turret for an empty spot, or of an upgrade for the one that stands there.
class BuildSpotContext final : public ChoiceContext {
public:
    /// To build: with so many upgrades that each turret has from the start.
    BuildSpotContext(std::vector<Ptr<BaseTurretData>> turrets, std::vector<int> upgradeLevels)
        : _turrets(std::move(turrets)), _upgradeLevels(std::move(upgradeLevels)) {}
    /// To upgrade one that has so many: one option for each of the bundle's.
    BuildSpotContext(Ptr<BaseTurretData> turret, int upgradeLevel, const TurretUpgradeBundle& upgrade,
                     Ref<StatsRegistry> liveStats);

    bool IsUpgrade() const { return _upgrade; }
    TurretCardData CardAt(int optionIndex) const;

private:
    std::vector<Ptr<BaseTurretData>> _turrets;  // by option
    std::vector<int> _upgradeLevels;            // likewise
    const TurretUpgradeBundle* _upgrade = nullptr;
    Ref<StatsRegistry> _liveStats;
};

}  // namespace game
