/*
 * Builds the hero's set of states and hands the dead state what it needs beyond the model.
 * Construct() has to run before AddStates(), which dereferences the stored config.
 */
#include "game/entities/character/states/PlayerStateSwitcherCharacterView.h"

#include "game/audio/SoundHandler.h"
#include "game/entities/character/states/PlayerCharacterStates.h"

namespace game {

DEFINE_REFLECTION(PlayerStateSwitcherCharacterView, StateSwitcherCharacterView)
REGISTER_TYPE(PlayerStateSwitcherCharacterView);

void PlayerStateSwitcherCharacterView::Construct(IEntityCombatConfig& entityCombatConfig,
                                                 Optional<SoundHandler> soundHandler) {
    // Only the address is kept, so the config must live as long as the states that use it.
    _entityCombatConfig = &entityCombatConfig;
    // Can be empty, which the dead state allows for.
    _soundHandler = soundHandler;
}

// HardAnimation, WaitForCall, RevertCall and Dialogue get no state here, so code for the hero
// mustn't switch to them.
void PlayerStateSwitcherCharacterView::AddStates() {
    AddState<NoneCharacterState>(CharacterState::None);
    AddState<MotionPlayerCharacterState>(CharacterState::Motion);
    AddState<RangeAttackEnterPlayerCharacterState>(CharacterState::RangeAttackEnter);
    AddState<RangeAttackPlayerCharacterState>(CharacterState::RangeAttack);
    AddState<RangeAttackExitPlayerCharacterState>(CharacterState::RangeAttackExit);
    AddState<MeleeAttackPlayerCharacterState>(CharacterState::MeleeAttack);
    AddState<MeleeAttackEnterPlayerCharacterState>(CharacterState::MeleeAttackEnter);
    AddState<MeleeAttackExitPlayerCharacterState>(CharacterState::MeleeAttackExit);
    AddState<ProceedToCharacterState>(CharacterState::ProceedTo);
    AddState<LootPlayerCharacterState>(CharacterState::Loot);
    AddState<FailedLootCharacterState>(CharacterState::FailedLoot);
    AddState<DeadCharacterState>(CharacterState::Dead, _soundHandler, *_entityCombatConfig);
}

}  // namespace game
