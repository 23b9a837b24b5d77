#pragma once

#include "game/economy/LevelCost.h"
#include "game/economy/stats/Stat.h"

namespace game {

class StatsRegistry;

struct TurretUpgradeOption {
    std::vector<StatModifierData> StatBonuses;

    /// Stats that the other side lacks are left out.
    void ApplyTo(const StatsRegistry& stats, const Ref<IStatModifySource>& source) const;
    REFLECT(TurretUpgradeOption, StatBonuses)
};

/// What a turret may get with its next level. Levels count from 1, so the first bundle leads to 2.
struct TurretUpgradeBundle {
    std::vector<TurretUpgradeOption> Options;
    REFLECT(TurretUpgradeBundle, Options)
};

/// The next level of a whole kind.
struct GlobalTurretUpgradeBundle {
    LevelCost Condition;
    TurretUpgradeOption UpgradeOption;
    int Power = 100;
    REFLECT(GlobalTurretUpgradeBundle, Condition, UpgradeOption, Power)
};

/// What each level may bring to a turret, for all kinds that grow alike.
class TurretLevels final : public Asset {
public:
    std::vector<TurretUpgradeBundle> UpgradeBundles;  // with a choice: the last one counts for all levels after it
    std::vector<TurretUpgradeBundle> SingleOptionUpgradeBundles;  // those without a choice: the first option counts
    DECLARE_REFLECTION(TurretLevels)
};

/// What the levels of a whole kind cost and bring.
class TurretKindLevels final : public Asset {
public:
    std::vector<GlobalTurretUpgradeBundle> UpgradeBundles;
    DECLARE_REFLECTION(TurretKindLevels)
};

}  // namespace game
