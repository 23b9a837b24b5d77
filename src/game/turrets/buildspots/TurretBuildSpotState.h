#pragma once

namespace game {

/// The numbers stand in saves.
enum class TurretBuildSpotState { Idle = 0, Building = 1, BuildReady = 2, Built = 3, Upgrading = 4, UpgradeReady = 5 };

}  // namespace game
