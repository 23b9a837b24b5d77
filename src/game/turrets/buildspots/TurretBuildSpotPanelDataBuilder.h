#pragma once

#include "game/turrets/buildspots/TurretBuildSpotPanelData.h"

namespace game {

class TurretBuildSpotConfig;
struct TurretBuildSpotInfo;

/// All that the panel over a spot shows.
TurretBuildSpotPanelData BuildPanelData(ITurretBuildSpot& spot, const TurretBuildSpotConfig& config,
                                        const TurretBuildSpotInfo& info, const IResourcesService& resources);

}  // namespace game
