/*
 * Extends the general level with a squad, tasks and a state for defeat. The base Init runs first
 * and calls back into CreateStateMachine and SetCharacterPosition here, so the hero is at her
 * checkpoint before the squad and the tasks are set up.
 */
#include "game/scenes/level/LevelSmController.h"

#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/squad/units/SquadUnitsManagers.h"
#include "game/save/ILevelSaveService.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/ui/toolkit/informer/UIInformer.h"

namespace game {

DEFINE_REFLECTION(LevelSmController, GeneralLevelSMController)
REGISTER_TYPE(LevelSmController);

// Fills only the fields of this class. The hero and the base's own pointer to the save service
// come from the base's Construct, and Init needs both calls.
void LevelSmController::Construct(Optional<ITaskProvider> taskProvider, Optional<ITaskFactory> taskFactory,
                                  ILevelSaveService& levelSave, Optional<LevelSquadUnitsManager> squadUnits,
                                  Optional<UIInformer> informer) {
    _taskProvider = taskProvider;
    _taskFactory = taskFactory;
    _levelSave = &levelSave;
    _squadUnits = squadUnits;
    _informer = informer;
}

void LevelSmController::Init() {
    GeneralLevelSMController::Init();
    if (_squadUnits) _squadUnits->Initialize();
    if (!_taskProvider) return;
    _taskProvider->SetPlayer(_character);
    _taskProvider->Setup(_taskFactory, _levelSave->CurrentScene());
}

void LevelSmController::CreateStateMachine() {
    GeneralLevelSMController::CreateStateMachine();
    // The informer may be empty; LoseLevelState checks it before showing its message.
    AddState(LevelType::Lose, New<LoseLevelState>(*this, _informer));
}

void LevelSmController::SetCharacterPosition() { _character->SetCheckpointPosition(); }

}  // namespace game
