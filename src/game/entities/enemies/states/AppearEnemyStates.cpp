/*
 * States for an enemy's entrance: they start the appear clip, wait for its end and then choose
 * what the enemy does next. The base state does the waiting, and the derived ones decide in
 * Complete what follows. What Enter blocks, Exit opens again, so that holds however the state is
 * left.
 */
#include "game/entities/enemies/states/AppearEnemyStates.h"

namespace game {

namespace {
constexpr float Timeout = 2;  // seconds
}

void BaseAppearEnemyState::Enter() {
    BaseEnemyState::Enter();
    model->CallDefaultLayerSetEvent();
    model->CallAppearEvent();
    subscriptions.Add(model->OnAppeared, Bind<&BaseAppearEnemyState::Complete>(this));
    // If the end of the clip isn't reported within 2 seconds, the state completes anyway, so the
    // enemy can't be stuck in its entrance.
    DoAfter(Timeout, Bind(this, [this] {
                if (model->IsDebug) Log::Warning(model->StateName + ": the clip never ended");
                Complete();
            }));
}

void SpawnAppearEnemyState::Enter() {
    model->IsOverlapActivated = false;
    BaseAppearEnemyState::Enter();
}
void SpawnAppearEnemyState::Complete() {
    model->CallEnemyLayerSetEvent();
    SetState(EnemyState::PathFollow);
}
void SpawnAppearEnemyState::Exit() {
    BaseAppearEnemyState::Exit();
    model->IsOverlapActivated = true;
}

void AppearEnemyState::Enter() {
    SwitchOn(model->OnFenceExist, EnemyState::MotionToFence);
    // Calls the parent's Complete by name, which moves on to the path. This state's own would only
    // ask for another fence scan.
    subscriptions.Add(model->OnFenceNotExist, Bind(this, [this] { SpawnAppearEnemyState::Complete(); }));
    SpawnAppearEnemyState::Enter();
}
// Doesn't change the state itself. After the scan, one of the two fence events subscribed to in
// Enter does that.
void AppearEnemyState::Complete() {
    model->IsOverlapActivated = true;
    model->CallFenceScanEvent();
}

void AppearZoneEnemyState::Enter() {
    // It takes no damage until Exit, that is, for the whole entrance.
    model->IsDamageBlocked = true;
    BaseAppearEnemyState::Enter();
}
void AppearZoneEnemyState::Complete() {
    model->CallEnemyLayerSetEvent();
    const bool isCalled = model->HuntedCharacter() && model->IsTargetAlive();  // the Heart was hurt meanwhile
    SetState(isCalled ? EnemyState::CharacterFollow : EnemyState::MotionToZone);
}
void AppearZoneEnemyState::Exit() {
    BaseAppearEnemyState::Exit();
    model->IsDamageBlocked = false;
}

}  // namespace game
