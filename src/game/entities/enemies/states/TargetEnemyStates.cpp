/*
 * Brings an enemy to its target and lets it strike until the target is gone. The follow state
 * claims a place around an obstacle and walks there; the attack state strikes again after each
 * finished blow, or goes back to following if the target is out of reach. Without a live target
 * both return to PathFollow, and OnCharacterCatched draws either of them away to CharacterFollow.
 */
#include "game/entities/enemies/states/TargetEnemyStates.h"

#include "game/raids/PlayerTransport.h"

namespace game {

void BaseTargetEnemyState::Enter() {
    BaseEnemyState::Enter();
    SwitchOn(model->OnCharacterCatched, EnemyState::CharacterFollow);
    // The target needn't be an obstacle; the end of any other is noticed by LateUpdate in the
    // derived states.
    if (const Ref<IObstacle> obstacle = Cast<IObstacle>(model->Target)) {
        SwitchOn(obstacle->OnDead, EnemyState::PathFollow);
    }
}

void TargetFollowEnemyState::Enter() {
    BaseTargetEnemyState::Enter();
    // Another obstacle may turn out to be nearer.
    subscriptions.Add(model->OnTargetDeterminated, Bind<&TargetFollowEnemyState::Approach>(this));
    subscriptions.Add(model->OnNullTargetDeterminated, Bind<&TargetFollowEnemyState::Approach>(this));
    Approach();
    model->CallStartMotionEvent();
}

void TargetFollowEnemyState::Approach() {
    if (const Ref<IObstacle> obstacle = Cast<IObstacle>(model->Target)) {
        // The events may come again for the same obstacle. A walker at speed 2 keeps its place;
        // one below 0.1 gives it up and claims anew.
        if (_approached == obstacle && model->ClaimedAttackPoint()) {
            if (!IsHeldUp()) return;
            model->ReleaseAttackPoint();
        }
        _approached = obstacle;
        model->ClaimAttackPoint(obstacle);
        model->CallMoveToEvent(*model->ClaimedAttackPoint());
    } else if (model->Target) {
        model->CallMoveToEvent(model->Target->GetPosition());
    }
}

// Somebody else stands on its place or in its way. Another one may be free by now.
bool TargetFollowEnemyState::IsHeldUp() const { return model->OnEnemyVelocityRequest().Length() < 0.1f; }

void TargetFollowEnemyState::Exit() {
    BaseTargetEnemyState::Exit();
    // Forgotten, so that the next stay claims a place at once, even at the same obstacle.
    _approached = {};
}

void TargetFollowEnemyState::LogicUpdate() {
    model->CallCharacterOverlapEvent();
    model->CallObstacleOverlapEvent();
}

void TargetFollowEnemyState::LateUpdate() {
    if (!model->IsTargetAlive()) {
        SetState(EnemyState::PathFollow);
    } else if (model->IsTargetReached()) {
        SetState(EnemyState::TargetAttack);
    }
}

void TargetAttackEnemyState::Enter() {
    BaseTargetEnemyState::Enter();
    subscriptions.Add(model->OnCharacterAttackComplete, Bind<&TargetAttackEnemyState::OnAttackComplete>(this));
    model->CallObstacleAttackStateChangedEvent(static_cast<bool>(Cast<PlayerTransport>(model->Target)));
    model->CallWeaponActivateEvent();
    model->CallEnemyAttackStartEvent();
    model->CallStopMoveEvent();
    model->CallTargetRotateEvent();
    CallTargetMeleeAttackWithJitter();
}

void TargetAttackEnemyState::LateUpdate() {
    if (!model->IsTargetAlive()) SetState(EnemyState::PathFollow);
}

void TargetAttackEnemyState::OnAttackComplete() {
    if (!model->IsTargetAlive()) {
        SetState(EnemyState::PathFollow);
    } else if (!model->IsTargetReached()) {
        SetState(EnemyState::TargetFollow);
    } else {
        // Starts the next blow without jitter; only the first of a stay is delayed.
        model->CallTargetMeleeAttackEvent();
    }
}

void TargetAttackEnemyState::Exit() {
    BaseTargetEnemyState::Exit();
    model->CallObstacleAttackStateChangedEvent(false);
    model->CallWeaponDeactivateEvent();
    model->CallEnemyMeleeHitEndEvent();
    model->CallCharacterAttackStopEvent();
    model->CallTargetAttackOverEvent();
    // Given back here and not on leaving the follow state, since the attack is made from that
    // place.
    model->ReleaseAttackPoint();
}

}  // namespace game
