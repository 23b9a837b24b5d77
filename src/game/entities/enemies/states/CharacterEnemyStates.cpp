#include "game/entities/enemies/states/CharacterEnemyStates.h"

namespace game {

void BaseCharacterEnemyState::LoseTarget() {
    model->CallCharacterLostEvent();
    GoOn();
}

void CharacterFollowEnemyState::Enter() {
    BaseCharacterEnemyState::Enter();
    subscriptions.Add(model->OnTargetLost, Bind<&CharacterFollowEnemyState::GoOn>(this));
    subscriptions.Add(model->OnAttackRelease, Bind<&CharacterFollowEnemyState::GoOn>(this));
    model->CallStartDynamicMoveEvent();
    model->CallStartMotionEvent();
}

void CharacterFollowEnemyState::LateUpdate() {
    if (!model->IsTargetAlive()) return model->CallCharacterLostEvent();
    if (!model->IsTargetReached()) return;
    model->CallStopMoveEvent();
    SetState(EnemyState::CharacterAttack);
}

void CharacterAttackEnemyState::Enter() {
    BaseCharacterEnemyState::Enter();
    subscriptions.Add(model->OnCharacterAttackComplete, Bind<&CharacterAttackEnemyState::OnAttackComplete>(this));
    subscriptions.Add(model->OnAttackRelease, Bind<&CharacterAttackEnemyState::GoOn>(this));
    model->CallWeaponActivateEvent();
    model->CallEnemyAttackStartEvent();
    model->CallStopMoveEvent();
    CallTargetMeleeAttackWithJitter();
}

void CharacterAttackEnemyState::LateUpdate() {
    if (!model->IsTargetAlive()) LoseTarget();
}

void CharacterAttackEnemyState::OnAttackComplete() {
    if (!model->IsTargetAlive()) return LoseTarget();
    if (!model->IsTargetReached()) SetState(EnemyState::CharacterFollow);
}

void CharacterAttackEnemyState::Exit() {
    BaseCharacterEnemyState::Exit();
    model->CallWeaponDeactivateEvent();
    model->CallEnemyMeleeHitEndEvent();
    model->CallCharacterAttackStopEvent();
    model->CallTargetAttackOverEvent();
}

}  // namespace game
