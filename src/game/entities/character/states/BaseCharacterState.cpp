#include "game/entities/character/states/BaseCharacterState.h"

namespace game {

void BaseCharacterState::Enter() {
    model->StateName = TypeName(*this);
    SwitchOn(model->OnHealthOver, CharacterState::Dead);
    subscriptions.Add(model->OnBoostActivate, Bind<&CharacterModel::StartHpRegeneration>(model.Get()));
    subscriptions.Add(model->OnBoostDeactivate, Bind<&BaseCharacterState::OnBoostDeactivate>(this));
}

void BaseCharacterState::OnBoostDeactivate() {
    if (model->IsTerritoryAttack) model->StopHpRegeneration();
}

void BaseNeutralCharacterState::Enter() {
    BaseCharacterState::Enter();
    subscriptions.Add(model->OnDamaged, Bind<&BaseNeutralCharacterState::OnDamaged>(this));
    subscriptions.Add(model->OnTerritoryAttackStart, Bind<&CharacterModel::StopHpRegeneration>(model.Get()));
    subscriptions.Add(model->OnTerritoryAttackComplete, Bind<&CharacterModel::StartHpRegeneration>(model.Get()));
}

void BaseNeutralCharacterState::OnDamaged() {
    if (model->IsPlayerCharacter) return;
    if (!model->IsTerritoryAttack || model->BoostHandler.Has(BoostType::Recovery)) model->StartHpRegeneration();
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
    model->IsMotion ? MotionStateEnter() : IdleStateEnter();
}

void BaseMotionCharacterState::MotionStateEnter() {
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
