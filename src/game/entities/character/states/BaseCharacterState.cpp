/*
 * Holds the entry and exit steps that character states build on. Each Enter calls its base first,
 * so every state here records its name and leads to Dead when health runs out; neutral states add
 * healing after damage, and moving ones keep the start and stop events in step with the model's
 * motion flag.
 */
#include "game/entities/character/states/BaseCharacterState.h"

namespace game {

void BaseCharacterState::Enter() {
    model->StateName = TypeName(*this);
    SwitchOn(model->OnHealthOver, CharacterState::Dead);
}

void BaseNeutralCharacterState::Enter() {
    BaseCharacterState::Enter();
    subscriptions.Add(model->OnDamaged, Bind<&CharacterModel::StartHpRegeneration>(model.Get()));
}

void ProceedToCharacterState::Enter() {
    BaseNeutralCharacterState::Enter();
    model->CallStartMoveEvent();
}

void ProceedToCharacterState::Exit() {
    model->CallStopMoveEvent();
    BaseNeutralCharacterState::Exit();
}

void BaseMotionCharacterState::Enter() {
    BaseNeutralCharacterState::Enter();
    // Picks up the motion the model is already in, so changing states in mid-walk sends no second
    // start event.
    model->IsMotion ? MotionStateEnter() : IdleStateEnter();
}

void BaseMotionCharacterState::MotionStateEnter() {
    // The hook runs before the event, so a derived state has set itself up when listeners hear of
    // the movement.
    OnMotionStateEnter();
    if (!model->IsMotion) model->CallStartMoveEvent();
}

void BaseMotionCharacterState::IdleStateEnter() {
    OnIdleStateEnter();
    if (model->IsMotion) model->CallStopMoveEvent();
}

void BaseAttackCharacterState::PhysicsUpdate() {
    model->CallOverlapUpdateEvent();
    model->CallTargetAimEvent();
}

}  // namespace game
