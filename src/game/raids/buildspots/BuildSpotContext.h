#pragma once

#include "game/progression/choices/ChoiceOption.h"

namespace game {

class StatsRegistry;
struct TurretUpgradeBundle;

/// What a card says about a turret.
struct TurretCardData {
    Ptr<BaseTurretData> Turret;  // none: there is nothing to choose
    int Level = 1;
    int Damage = 0;
    float AttackRate = 0;
    // What the option would add to these; none when it leaves them alone.
    std::optional<int> DamageDelta;
    std::optional<float> AttackRateDelta;
};

/// The choice of a turret for an empty spot, or of an upgrade for the one that stands there.
class BuildSpotContext final : public ChoiceContext {
public:
    /// To build: the levels are those that each turret has from the start.
    BuildSpotContext(std::vector<Ptr<BaseTurretData>> turrets, std::vector<int> startingLevels)
        : _turrets(std::move(turrets)), _startingLevels(std::move(startingLevels)) {}
    /// To upgrade: one option for each of the bundle's. Without stats the turret counts as new.
    BuildSpotContext(Ptr<BaseTurretData> turret, const TurretUpgradeBundle& upgrade, Ref<StatsRegistry> liveStats);

    TurretCardData CardAt(int optionIndex) const;

private:
    std::vector<Ptr<BaseTurretData>> _turrets;  // by option
    std::vector<int> _startingLevels;
    const TurretUpgradeBundle* _upgrade = nullptr;
    Ref<StatsRegistry> _liveStats;
};

}  // namespace game
