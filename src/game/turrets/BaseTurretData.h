#pragma once

#include "game/economy/LevelCost.h"
#include "game/economy/stats/Stat.h"

namespace game {

class BaseTurretController;
class StatsRegistry;
class TurretConfig;
class TurretPreviewObject;

struct TurretUpgradeOption {
    std::vector<StatModifierData> StatBonuses;

    /// Stats that the other side lacks are left out.
    void ApplyTo(const StatsRegistry& stats, const Ref<IStatModifySource>& source) const;
    REFLECT(TurretUpgradeOption, StatBonuses)
};

/// What a turret may get with its next level. Levels count from 1, so the first bundle leads to 2.
struct TurretUpgradeBundle {
    int Level = 0;  // by its place in the list
    std::vector<TurretUpgradeOption> Options;
    REFLECT(TurretUpgradeBundle, Options)
};

/// The next level of a whole kind.
struct GlobalTurretUpgradeBundle {
    int Level = 0;
    LevelCost Condition;
    TurretUpgradeOption UpgradeOption;
    int Power = 100;
    REFLECT(GlobalTurretUpgradeBundle, Condition, UpgradeOption, Power)
};

/// All about one kind of turret. A level here is the number of upgrades that are done: 0 for a new turret, which is
/// shown as level 1.
class BaseTurretData final : public Asset {
public:
    std::string Id;  // stands in saves and names of timers
    Ptr<LocalizationTextSetter> Name;
    Ptr<Sprite> Icon;
    Ptr<BaseTurretController> Prefab;
    Ptr<TurretConfig> Config;
    Ptr<TurretPreviewObject> PreviewTurret;

    // The next upgrade of a turret after so many. All of these are null when there is none.

    /// The last one again and again.
    const TurretUpgradeBundle* GetUpgradeBundle(int level) const;
    /// Those without a choice: the first option counts.
    const TurretUpgradeBundle* GetSingleOptionUpgradeBundle(int level) const;
    /// Ends with the list.
    const TurretUpgradeBundle* GetSingleOptionUpgradeBundleAt(int level) const;
    int SingleOptionUpgradeCount() const { return static_cast<int>(_singleOptionUpgradeBundles.size()); }
    /// What those without a choice have given a turret by that level, in their order.
    std::vector<const TurretUpgradeOption*> SingleOptionUpgradesUpTo(int level) const;
    /// Of a turret that got them: for numbers to be shown before it stands there.
    Ptr<StatsRegistry> StatsAtLevel(int level) const;

    const GlobalTurretUpgradeBundle* GetGlobalUpgradeBundle(int level) const;
    /// Of the first levels together.
    int GetGlobalUpgradePowerSum(int levelCount) const;

    void OnLoaded() override;
    DECLARE_REFLECTION(BaseTurretData)

private:
    std::vector<TurretUpgradeBundle> _upgradeBundles;
    std::vector<GlobalTurretUpgradeBundle> _globalUpgradeBundles;
    std::vector<TurretUpgradeBundle> _singleOptionUpgradeBundles;
};

}  // namespace game
