/*
 * Sets up the state machine of a squad unit: it ties each state value to the class that carries it
 * out, and picks the state to begin with. From then on the states switch among themselves through
 * the same values, so a value that one of them switches to needs an entry here.
 */
#include "game/entities/character/states/SquadUnitStateSwitcherCharacterView.h"

#include "game/audio/SoundHandler.h"
#include "game/entities/character/states/DeadSquadCharacterState.h"
#include "game/entities/character/states/SquadUnitAttackStates.h"
#include "game/entities/character/states/SquadUnitMotionStates.h"
#include "game/entities/squad/units/SquadUnitCharacterController.h"

namespace game {

DEFINE_REFLECTION(SquadUnitStateSwitcherCharacterView, StateSwitcherCharacterView)
REGISTER_TYPE(SquadUnitStateSwitcherCharacterView);

void SquadUnitStateSwitcherCharacterView::AddStates() {
    AddState<NoneCharacterState>(CharacterState::None);
    AddState<WaitForCallSquadCharacterState>(CharacterState::WaitForCall);
    AddState<MotionSquadUnitCharacterState>(CharacterState::Motion);
    AddState<DialogueSquadUnitState>(CharacterState::Dialogue);
    AddState<RangeAttackEnterSquadState>(CharacterState::RangeAttackEnter);
    AddState<RangeAttackSquadState>(CharacterState::RangeAttack);
    AddState<RangeAttackExitSquadState>(CharacterState::RangeAttackExit);
    AddState<MeleeAttackSquadState>(CharacterState::MeleeAttack);
    AddState<MeleeAttackEnterSquadState>(CharacterState::MeleeAttackEnter);
    AddState<MeleeAttackExitSquadState>(CharacterState::MeleeAttackExit);
    AddState<ProceedToCharacterState>(CharacterState::ProceedTo);
    AddState<LootSquadUnitCharacterState>(CharacterState::Loot);
    AddState<FailedLootSquadUnitCharacterState>(CharacterState::FailedLoot);
    // The same class serves both values: in either case the unit is held until it starts to walk
    // or catches a target.
    AddState<FailedLootSquadUnitCharacterState>(CharacterState::HardAnimation);
    AddState<DeadSquadCharacterState>(CharacterState::Dead, _soundHandler);
}

void SquadUnitStateSwitcherCharacterView::OnInit() {
    // The character has to be a squad unit, as the result of the cast is used unchecked. A unit
    // whose squad is dead starts as Dead and skips waiting for a call.
    const auto unit = Cast<SquadUnitCharacterController>(Model->Character);
    SetState(unit->IsSquadDead() ? CharacterState::Dead : CharacterState::WaitForCall);
}

}  // namespace game
