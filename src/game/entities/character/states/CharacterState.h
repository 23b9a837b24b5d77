#pragma once

namespace game {

/// What a character is doing. The hero knows only part of them: she is never called and has no dialogue state.
enum class CharacterState {
    None,
    Motion,  // walking and standing
    RangeAttackEnter,
    RangeAttack,
    RangeAttackExit,
    ProceedTo,  // somebody else moves it
    Loot,
    FailedLoot,  // the tool is too weak
    Dead,
    HardAnimation,
    WaitForCall,
    RevertCall,
    MeleeAttack,
    MeleeAttackEnter,
    MeleeAttackExit,
    Dialogue
};
REFLECT_ENUM(CharacterState, None, Motion, RangeAttackEnter, RangeAttack, RangeAttackExit, ProceedTo, Loot, FailedLoot,
             Dead, HardAnimation, WaitForCall, RevertCall, MeleeAttack, MeleeAttackEnter, MeleeAttackExit, Dialogue);

}  // namespace game
