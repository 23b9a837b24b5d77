#pragma once

#include "game/turrets/buildspots/TurretBuildSpotEvents.h"
#include "game/ui/toolkit/ScreenUIPositioner.h"

namespace game {

class BuildSpotUpgradeView;
class PricedOrder;
class StationPlace;

/// The panel beside the build spot on which she stands: it offers an empty one a turret, and a turret its next level.
/// What follows from a press is up to the spot.
class TurretBuildSpotPanelController final : public Component {
public:
    void OnWake() override;
    DECLARE_REFLECTION(TurretBuildSpotPanelController)

private:
    void Present(const TurretBuildSpotPanelData& data);
    void Hide();
    void Follow();

    Ref<StationPlace> _place;
    Ref<PricedOrder> _build;
    Ref<PricedOrder> _upgrade;
    Ref<BuildSpotUpgradeView> _level;  // of the upgrade

    Ref<ITurretBuildSpot> _spot;  // none while nothing is shown
    std::string _spotId;
    ScreenUIPositioner _positioner;
    Subscriptions _subscriptions;
};

}  // namespace game
