#pragma once

#include "engine/time/Timers.h"
#include "game/core/StateMachine.h"
#include "game/core/Subscriptions.h"
#include "game/entities/character/model/CharacterModel.h"
#include "game/entities/character/states/CharacterState.h"

namespace game {

class StateSwitcherCharacterView;

// What the states of hero and squad units share.

/// A state is entered many times: what it follows and what it waits for belongs to one stay, and ends with Exit.
class BaseCharacterState : public BaseState {
public:
    BaseCharacterState(CharacterModel& model, StateSwitcherCharacterView& switcher);

    void Enter() override;
    void Exit() override;

protected:
    void SetState(CharacterState match);
    void SwitchOn(Event<>& event, CharacterState match);
    /// After so many seconds of game time, or inside the call for 0, unless the state is left before. The last thing
    /// that Enter does.
    void DoAfter(float seconds, Delegate<void()> action);

    Ref<CharacterModel> model;
    Ref<StateSwitcherCharacterView> switcher;
    Subscriptions subscriptions;

private:
    void OnBoostDeactivate();

    TimerHandle _pending;
};

/// Not fighting: wounds heal.
class BaseNeutralCharacterState : public BaseCharacterState {
public:
    using BaseCharacterState::BaseCharacterState;
    void Enter() override;

private:
    void OnDamaged();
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
