#pragma once

#include "game/turrets/BaseTurretController.h"
#include "game/turrets/buildspots/TurretBuildSpotSaveHandler.h"
#include "game/turrets/buildspots/TurretBuildSpotState.h"
#include "support/Visit.h"

namespace game {

/// The game is closed, and when the player comes back she has had a turret for long, at the torn hull.
inline Ref<BaseTurretController> ComeBackToTurret(Visit& visit) {
    auto& spots = visit.Get<TurretBuildSpotSaveHandler>();
    spots.GetOrCreate("row_spot_1").State = static_cast<int>(TurretBuildSpotState::Built);
    spots.Persist();
    visit.ComeBack();
    return Find<BaseTurretController>();
}

}  // namespace game
