#pragma once

// What the record of a build spot means: what stands there has by now, and what can be bought next.

namespace game {

class TurretBuildSpotConfig;
struct LevelCost;
struct TurretBuildSpotInfo;
struct TurretUpgradeBundle;
struct TurretUpgradeOption;

/// An upgrade has one option, which is hers without a choice. Remote.
bool IsUpgradeWithoutChoice();

/// What a turret may get after so many upgrades; none after the last one.
const TurretUpgradeBundle* NextTurretUpgrade(const BaseTurretData& turret, int upgradeLevel);

/// What the player can pay for at a spot now; none when there is nothing.
const LevelCost* NextPurchase(const TurretBuildSpotConfig& config, const TurretBuildSpotInfo& spot);

/// Which option the next upgrade brings. It is kept once the upgrade is started.
void RememberChoice(TurretBuildSpotInfo& spot, int optionIndex);
bool HasChosenNext(const TurretBuildSpotInfo& spot);

/// All that the spot's turret has by now.
std::vector<const TurretUpgradeOption*> UpgradesOf(const BaseTurretData& turret, const TurretBuildSpotInfo& spot);

}  // namespace game
