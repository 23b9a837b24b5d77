/*
 * Declares the hero's states as three families. The peaceful ones share joystick walking and the
 * choice of a weapon, the fighting ones share movement around an enemy, and death stands alone
 * without joystick input. Common bases hold the input handlers, so a concrete state mostly adds
 * its own subscriptions in Enter(), and one that overrides Enter() or Exit() in the first two
 * families has to call its base as well.
 */
#pragma once

#include "game/entities/character/states/BaseCharacterState.h"

// What the hero can be doing. The joystick moves her in all of them but None and Dead.

namespace game {

class IEntityCombatConfig;

// At peace

class BaseMotionPlayerCharacterState : public BaseMotionCharacterState {
public:
    using BaseMotionCharacterState::BaseMotionCharacterState;
    void Enter() override;

protected:
    /// To the gun if she has one, else to the tool.
    void Attack();

private:
    void OnPlayerInput(Vector3 direction, float pressForce);
    void OnPlayerInputOver();
};

// The state of rest to which looting, fighting and revival return. A target that is caught, or
// held already on entering, leads from here into a fight.
class MotionPlayerCharacterState final : public BaseMotionPlayerCharacterState {
public:
    using BaseMotionPlayerCharacterState::BaseMotionPlayerCharacterState;
    void Enter() override;
    /// Only who stands looks for something to break.
    void LogicUpdate() override;
};

/// Breaks one thing after the other, until she walks away or somebody attacks.
class LootPlayerCharacterState final : public BaseMotionPlayerCharacterState {
public:
    using BaseMotionPlayerCharacterState::BaseMotionPlayerCharacterState;
    void Enter() override;

private:
    void OnStartMove();
    void OnLootDestroyed();
    void OnTargetCatched();
    void OnLootFailed();
};

/// Hits once what her tool can't break.
class FailedLootCharacterState final : public BaseMotionPlayerCharacterState {
public:
    using BaseMotionPlayerCharacterState::BaseMotionPlayerCharacterState;
    void Enter() override;
    void LogicUpdate() override;
    void Exit() override;

private:
    void WalkOn();

    // Kept so that Exit() can take back the call before its two frames are over.
    TimerHandle _delayedFailEnterCall;
};

// Fighting

class BasePlayerAttackCharacterState : public BaseAttackCharacterState {
public:
    using BaseAttackCharacterState::BaseAttackCharacterState;
    void Enter() override;

private:
    // Both report only a change of IsMotion, so they may be called on every input.
    void MotionStateEnter();
    void IdleStateEnter();
    void OnPlayerInput(Vector3 direction, float pressForce);
};

class MeleeAttackEnterPlayerCharacterState final : public BasePlayerAttackCharacterState {
public:
    using BasePlayerAttackCharacterState::BasePlayerAttackCharacterState;
    void Enter() override;
};

// Lasts until the target is lost or the gun is wanted; both lead to the exit state.
class MeleeAttackPlayerCharacterState final : public BasePlayerAttackCharacterState {
public:
    using BasePlayerAttackCharacterState::BasePlayerAttackCharacterState;
    void Enter() override;
    // Aiming is refreshed each late update, in the attack states alone: while a weapon is taken
    // out or put away nothing here asks for it.
    void LateUpdate() override { model->CallAimingEvent(); }
    void Exit() override;
};

// Can be interrupted: a target caught before PutAway() leads back to the enter state.
class MeleeAttackExitPlayerCharacterState final : public BasePlayerAttackCharacterState {
public:
    using BasePlayerAttackCharacterState::BasePlayerAttackCharacterState;
    void Enter() override;

private:
    void PutAway();
};

class RangeAttackEnterPlayerCharacterState final : public BasePlayerAttackCharacterState {
public:
    using BasePlayerAttackCharacterState::BasePlayerAttackCharacterState;
    void Enter() override;
};

class RangeAttackPlayerCharacterState final : public BasePlayerAttackCharacterState {
public:
    using BasePlayerAttackCharacterState::BasePlayerAttackCharacterState;
    void Enter() override;
    void LateUpdate() override { model->CallAimingEvent(); }
    void Exit() override;
};

// Serves both the end of a fight and the change to the tool, which differ in the delay and in the
// state that follows.
class RangeAttackExitPlayerCharacterState final : public BasePlayerAttackCharacterState {
public:
    using BasePlayerAttackCharacterState::BasePlayerAttackCharacterState;
    void Enter() override;

private:
    void PutAway();
};

// Fallen

class DeadCharacterState final : public BaseCharacterState {
public:
    DeadCharacterState(CharacterModel& model, IStateSwitcher<CharacterState>& switcher, Ref<SoundHandler> soundHandler,
                       IEntityCombatConfig& entityCombatConfig);
    void Enter() override;

private:
    void OnRestore();

    // May be null; the death is then silent.
    Ref<SoundHandler> _soundHandler;
    // Not owned: the config has to outlive the state.
    IEntityCombatConfig& _entityCombatConfig;
};

}  // namespace game
