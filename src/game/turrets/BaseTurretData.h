#pragma once

#include "game/turrets/TurretLevels.h"

namespace game {

class BaseTurretController;
class TurretConfig;
class TurretPreviewObject;

/// All about one kind of turret. A level here is the number of upgrades that are done: 0 for a new turret, which is
/// shown as level 1.
class BaseTurretData final : public Asset {
public:
    std::string Id;  // stands in saves and names of timers
    Ptr<LocalizationTextSetter> Name;
    Ptr<LocalizationTextSetter> Description;  // what it does, in a few words
    Ptr<Sprite> Icon;
    Ptr<BaseTurretController> Prefab;
    Ptr<TurretConfig> Config;
    Ptr<TurretPreviewObject> PreviewTurret;
    Ptr<TurretLevels> Levels;
    Ptr<TurretKindLevels> KindLevels;

    // The next upgrade of a turret after so many. All of these are null when there is none.

    /// The last one again and again.
    const TurretUpgradeBundle* GetUpgradeBundle(int level) const;
    /// Those without a choice: the first option counts.
    const TurretUpgradeBundle* GetSingleOptionUpgradeBundle(int level) const;
    /// Ends with the list.
    const TurretUpgradeBundle* GetSingleOptionUpgradeBundleAt(int level) const;
    int SingleOptionUpgradeCount() const { return static_cast<int>(Levels->SingleOptionUpgradeBundles.size()); }
    /// What those without a choice have given a turret by that level, in their order.
    std::vector<const TurretUpgradeOption*> SingleOptionUpgradesUpTo(int level) const;
    /// Of a turret that got them: for numbers to be shown before it stands there.
    Ptr<StatsRegistry> StatsAtLevel(int level) const;

    const GlobalTurretUpgradeBundle* GetGlobalUpgradeBundle(int level) const;
    /// Of the first levels together.
    int GetGlobalUpgradePowerSum(int levelCount) const;

    DECLARE_REFLECTION(BaseTurretData)
};

}  // namespace game
