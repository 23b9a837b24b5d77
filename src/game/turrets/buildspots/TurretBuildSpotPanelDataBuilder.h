#pragma once

#include "game/turrets/buildspots/TurretBuildSpotPanelData.h"

namespace game {

class TurretBuildSpotConfig;
struct LevelCost;
struct TurretBuildSpotInfo;
struct TurretUpgradeBundle;

/// An upgrade has one option, which is hers without a choice. Remote.
bool IsUpgradeWithoutChoice();

/// What a turret may get after so many upgrades; none after the last one.
const TurretUpgradeBundle* NextTurretUpgrade(const BaseTurretData& turret, int upgradeLevel);

/// What the player can pay for at a spot now; none when there is nothing.
const LevelCost* NextPurchase(const TurretBuildSpotConfig& config, const TurretBuildSpotInfo& spot);

/// All that the panel over a spot shows.
TurretBuildSpotPanelData BuildPanelData(ITurretBuildSpot& spot, const TurretBuildSpotConfig& config,
                                        const TurretBuildSpotInfo& info, const IResourcesService& resources);

}  // namespace game
