#pragma once

#include "game/core/StateSwitcherView.h"
#include "game/home/stations/StationController.h"

namespace game {

/// Stands on the object of its StationController.
class StateSwitcherStationView final
    : public StateSwitcherView<StationView, ModelState<StationModel, StationPhase>, StationPhase> {
public:
    void OnSubscribeEvents() override;

private:
    void AddStates() override;
    REFLECT(StateSwitcherStationView)
};

}  // namespace game
