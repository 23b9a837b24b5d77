/*
 * Takes members of a wave from waiting to their path, and covers idling, death and the end of the
 * game. WaveAwait goes straight to PathFollow or, if there is a fence, by way of MotionToFence and
 * ClimbFence. Await stands apart: it walks to a waiting place, stops there, and leaves on one of
 * two events.
 */
#include "game/entities/enemies/states/WaveEnemyStates.h"

#include "game/entities/enemies/EnemyData.h"

namespace game {

void IdleEnemyState::Enter() {
    BaseEnemyState::Enter();
    SwitchOn(model->OnWaveAttackSpawn, EnemyState::Appear);
    SwitchOn(model->OnWaveAwaitSpawn, EnemyState::WaveAwait);
    model->CallStopMoveEvent();
}

void DeathEnemyState::Enter() {
    BaseEnemyState::Enter();
    model->CallDeadEvent();
}

void GameOverEnemyState::Enter() {
    BaseEnemyState::Enter();
    model->CallStopMoveEvent();
    model->CallTargetAttackOverEvent();
}

void AwaitEnemyState::Enter() {
    BaseEnemyState::Enter();
    // Left over from an earlier stay, it would keep LateUpdate from stopping the walk.
    _isAwaitPosReached = false;
    SwitchOn(model->OnCharacterCatched, EnemyState::CharacterFollow);
    SwitchOn(model->OnAwaitTargetSeeked, EnemyState::PathFollow);
    model->CallStartMotionEvent();
    model->CallAwaitPositionSetEvent();
    model->CallAwaitSeekingStartEvent();
}
void AwaitEnemyState::LateUpdate() {
    if (_isAwaitPosReached || !model->IsWaypointReached()) return;
    _isAwaitPosReached = true;
    model->CallStopMoveEvent();
}
void AwaitEnemyState::Exit() {
    BaseEnemyState::Exit();
    model->CallAwaitSeekingCompleteEvent();
}

void WaveAwaitEnemyState::Enter() {
    BaseEnemyState::Enter();
    SwitchOn(model->OnFenceExist, EnemyState::MotionToFence);
    subscriptions.Add(model->OnFenceNotExist, Bind(this, [this] {
                          // Replaces the default layer set below; on the way over a fence,
                          // FenceClimbEnemyState does so in its Exit.
                          model->CallEnemyLayerSetEvent();
                          SetState(EnemyState::PathFollow);
                      }));
    model->CallDefaultLayerSetEvent();
}

void FenceMotionEnemyState::Enter() {
    BaseEnemyState::Enter();
    model->CallMotionToFenceEvent();
    model->CallStartMotionEvent();
}
void FenceMotionEnemyState::LateUpdate() {
    if (model->IsWaypointReached()) SetState(EnemyState::ClimbFence);
}
void FenceMotionEnemyState::Exit() {
    BaseEnemyState::Exit();
    model->CallStopMoveEvent();
}

void FenceClimbEnemyState::Enter() {
    BaseEnemyState::Enter();
    model->CallClimbFenceEvent();
    model->CallNearFenceOverlapEvent();
    DoAfter(model->EnemyData()->FenceClimbDuration, Bind(this, [this] {
                model->CallClimbFenceOverEvent();
                SetState(EnemyState::PathFollow);
            }));
}
void FenceClimbEnemyState::Exit() {
    BaseEnemyState::Exit();
    // Done in Exit and not by the timer, so that a climb cut short by another state also leaves
    // the default layer behind.
    model->CallEnemyLayerSetEvent();
}

}  // namespace game
