#pragma once

#include "game/economy/resources/ResourceData.h"
#include "game/economy/stats/Stat.h"
#include "game/turrets/buildspots/TurretBuildSpotState.h"

namespace game {

class ITurretBuildSpot;
class StatsRegistry;

/// What the panel over a spot shows.
struct TurretBuildSpotPanelData {
    std::string SpotId;
    TurretBuildSpotState State = TurretBuildSpotState::Idle;
    Ptr<LocalizationTextSetter> Title;  // these two are the turret's; none for an empty spot
    Ptr<Sprite> Icon;
    std::vector<ResourceCapacity> Resources;  // the price; empty when there is nothing to buy
    bool CanAfford = false;
    int CurrentLevel = 0;  // 0: not shown
    int NextLevel = 0;
    // What the player herself gets of it, all together; 0: nothing.
    int CurrentPower = 0;
    int NextPower = 0;
    // The numbers before the next upgrade and what it adds; none when a choice follows.
    Ptr<::game::StatsRegistry> StatsRegistry;
    std::vector<StatModifierData> PreviewBonuses;
    Ref<ITurretBuildSpot> SpotController;
};

}  // namespace game
