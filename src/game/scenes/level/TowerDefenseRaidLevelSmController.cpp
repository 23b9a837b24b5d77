/*
 * Starts a raid level, with a Lose state added to the general ones.
 */
#include "game/scenes/level/TowerDefenseRaidLevelSmController.h"

#include "game/raids/towerdefense/TowerDefenseRaidHandler.h"

namespace game {

DEFINE_REFLECTION(TowerDefenseRaidLevelSmController, GeneralLevelSMController)
REGISTER_TYPE(TowerDefenseRaidLevelSmController);

void TowerDefenseRaidLevelSmController::Init() {
    // Comes before the base Init, which already announces the start of the level: the raid is set
    // up when listeners hear of it.
    _raid->Initialize();
    GeneralLevelSMController::Init();
}

void TowerDefenseRaidLevelSmController::CreateStateMachine() {
    GeneralLevelSMController::CreateStateMachine();
    AddState(LevelType::Lose, New<LoseLevelState>(*this));
}

}  // namespace game
