#pragma once

#include "game/base/stations/StationController.h"
#include "game/core/StateSwitcherView.h"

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
