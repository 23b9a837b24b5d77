#include "game/entities/character/states/BaseCharacterState.h"

#include "engine/data/TypeRegistry.h"
#include "game/entities/character/states/StateSwitcherCharacterView.h"

namespace game {

BaseCharacterState::BaseCharacterState(CharacterModel& model, StateSwitcherCharacterView& switcher)
    : model(model), switcher(switcher) {}

void BaseCharacterState::Enter() {
    model->StateName = TypeName(*this);
    SwitchOn(model->OnHealthOver, CharacterState::Dead);
    subscriptions.Add(model->OnBoostActivate, Bind<&CharacterModel::StartHpRegeneration>(model.Get()));
    subscriptions.Add(model->OnBoostDeactivate, Bind<&BaseCharacterState::OnBoostDeactivate>(this));
}

void BaseCharacterState::Exit() {
    _pending.Cancel();
    subscriptions.Clear();
}

void BaseCharacterState::SetState(CharacterState match) { switcher->SetState(match); }

void BaseCharacterState::SwitchOn(Event<>& event, CharacterState match) {
    subscriptions.Add(event, Bind(this, [this, match] { SetState(match); }));
}

void BaseCharacterState::DoAfter(float seconds, Delegate<void()> action) {
    if (seconds > 0) {
        _pending = After(seconds, std::move(action));
    } else {
        action();
    }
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
