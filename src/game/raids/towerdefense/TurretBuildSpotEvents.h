/*
 * Groups what is told about a turret's build spot, each event naming the spot by its id.
 */
#pragma once

#include <string>

namespace game {

struct TurretBuildSpotEvents {
    struct OnSpotExited {
        std::string SpotId;
    };
    struct OnTurretBuilt {
        std::string SpotId;
    };
    struct OnTurretUpgraded {
        std::string SpotId;
        int NewUpgradeLevel = 0;
    };
};

}  // namespace game
