#pragma once

#include "game/core/StateSwitcherView.h"
#include "game/entities/character/model/CharacterModel.h"
#include "game/entities/character/states/CharacterState.h"

namespace game {

// What the states of hero and squad units share.

class BaseCharacterState : public ModelState<CharacterModel, CharacterState> {
public:
    using ModelState::ModelState;
    void Enter() override;
};

/// Not fighting: wounds heal.
class BaseNeutralCharacterState : public BaseCharacterState {
public:
    using BaseCharacterState::BaseCharacterState;
    void Enter() override;
};

class NoneCharacterState final : public BaseNeutralCharacterState {
public:
    using BaseNeutralCharacterState::BaseNeutralCharacterState;
};

/// Somebody else moves the character, and says when it is there.
class ProceedToCharacterState final : public BaseNeutralCharacterState {
public:
    using BaseNeutralCharacterState::BaseNeutralCharacterState;
    void Enter() override;
    void Exit() override;
};

/// Walks and stands, and looks for enemies.
class BaseMotionCharacterState : public BaseNeutralCharacterState {
public:
    using BaseNeutralCharacterState::BaseNeutralCharacterState;
    void Enter() override;
    void LogicUpdate() override { model->CallOverlapUpdateEvent(); }

protected:
    void MotionStateEnter();
    void IdleStateEnter();
    virtual void OnMotionStateEnter() {}
    virtual void OnIdleStateEnter() {}
};

/// Aims, and looks for better targets.
class BaseAttackCharacterState : public BaseCharacterState {
public:
    using BaseCharacterState::BaseCharacterState;
    void PhysicsUpdate() override;
};

}  // namespace game
