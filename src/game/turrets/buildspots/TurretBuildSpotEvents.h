#pragma once

#include "game/turrets/buildspots/TurretBuildSpotPanelData.h"

namespace game {

struct TurretBuildSpotEvents {
    /// Also when something changed while she stands there.
    struct OnSpotEntered {
        std::string SpotId;
        TurretBuildSpotPanelData PanelData;
    };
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
