#include "game/scenes/level/LevelSmController.h"

#include "engine/data/TypeRegistry.h"
#include "game/entities/character/model/PlayerCharacterController.h"

namespace game {

DEFINE_REFLECTION(LevelSmController, GeneralLevelSMController)
REGISTER_TYPE(LevelSmController);

void LevelSmController::CreateStateMachine() {
    GeneralLevelSMController::CreateStateMachine();
    AddState(LevelType::Lose, New<LoseLevelState>(*this));
}

void LevelSmController::SetCharacterPosition() { _character->SetCheckpointPosition(); }

}  // namespace game
