/*
 * Holds one enemy's states and switches between them. Construct supplies what the path state
 * needs, AddStates registers a state for each value of the enum, and OnSubscribeEvents ties events
 * of the model to the states they force. These and BeginAnew go through SetState, which brings the
 * model's record of the state up to date before the base class switches.
 */
#include "game/entities/enemies/states/StateSwitcherEnemyView.h"

#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/spawning/PathController.h"
#include "game/entities/enemies/states/AppearEnemyStates.h"
#include "game/entities/enemies/states/CharacterEnemyStates.h"
#include "game/entities/enemies/states/PathFollowingEnemyState.h"
#include "game/entities/enemies/states/TargetEnemyStates.h"
#include "game/entities/enemies/states/WaveEnemyStates.h"
#include "game/entities/enemies/states/ZoneEnemyStates.h"

namespace game {

REGISTER_TYPE(StateSwitcherEnemyView);

void StateSwitcherEnemyView::Construct(IMessagingService& messagingService, Optional<PathController> pathController,
                                       Optional<PlayerCharacterController> player) {
    _messagingService = &messagingService;
    // Both this and the player may be empty; PathFollowingEnemyState checks them before use.
    _pathController = pathController;
    _player = player;
}

// Construct has to come first, since the path state gets its references here.
void StateSwitcherEnemyView::AddStates() {
    AddState<NoneEnemyState>(EnemyState::None);
    AddState<IdleEnemyState>(EnemyState::Idle);
    AddState<DeathEnemyState>(EnemyState::Death);
    AddState<GameOverEnemyState>(EnemyState::GameOver);

    // Who guards a place
    AddState<IdleZoneEnemyState>(EnemyState::IdleZone);
    AddState<MotionToZoneEnemyState>(EnemyState::MotionToZone);

    // Who comes along a path
    AddState<PathFollowingEnemyState>(EnemyState::PathFollow, _pathController, _player);
    AddState<TargetFollowEnemyState>(EnemyState::TargetFollow);
    AddState<TargetAttackEnemyState>(EnemyState::TargetAttack);

    // Both, when somebody comes near
    AddState<CharacterFollowEnemyState>(EnemyState::CharacterFollow);
    AddState<CharacterAttackEnemyState>(EnemyState::CharacterAttack);
    AddState<CharacterRangeAttackEnemyState>(EnemyState::CharacterRangeAttack);

    // How they come into the game
    AddState<AppearEnemyState>(EnemyState::Appear);
    AddState<SpawnAppearEnemyState>(EnemyState::SpawnAppear);
    AddState<AppearZoneEnemyState>(EnemyState::AppearZone);
    AddState<AwaitEnemyState>(EnemyState::Await);
    AddState<WaveAwaitEnemyState>(EnemyState::WaveAwait);
    AddState<FenceMotionEnemyState>(EnemyState::MotionToFence);
    AddState<FenceClimbEnemyState>(EnemyState::ClimbFence);
}

void StateSwitcherEnemyView::SetState(EnemyState match) {
    // OnHealthOver and OnRestore come through here too, so IsDead must still be clear at the one
    // and clear again at the other, or the switch to Death or None is dropped.
    if (Model->IsDead) return;
    // Written before the switch, so that a state which moves on within its own Enter, as
    // IdleZoneEnemyState may, doesn't get its successor's name overwritten afterwards.
    Model->StateName = NameOf(match);
    Model->IsAttacking = IsAttack(match);
    if (Model->IsDebug) Log::Debug(Owner().Name() + " enters " + Model->StateName);
    StateSwitcherView::SetState(match);
}

void StateSwitcherEnemyView::BeginAnew() {
    const EnemyState state = CurrentState();
    const bool isFighting = state == EnemyState::CharacterAttack || state == EnemyState::CharacterRangeAttack;
    // None in between ends the old state, so that the same one can be entered afresh: PathFollow
    // goes to None and back, TargetAttack to None and then to TargetFollow.
    SetState(EnemyState::None);
    if (isFighting) return SetState(EnemyState::CharacterFollow);  // the way to it leads through there
    SetState(state == EnemyState::TargetAttack ? EnemyState::TargetFollow : state);
}

void StateSwitcherEnemyView::OnSubscribeEvents() {
    Follow(Model->OnInit, EnemyState::Idle);
    Follow(Model->OnZoneIdle, EnemyState::IdleZone);
    Follow(Model->OnZoneAppear, EnemyState::AppearZone);
    Follow(Model->OnRestore, EnemyState::None);
    Follow(Model->OnHealthOver, EnemyState::Death);
    FollowTicks(*_messagingService);
}

void StateSwitcherEnemyView::Follow(Event<>& event, EnemyState state) {
    subscriptions.Add(event, Bind(this, [this, state] { SetState(state); }));
}

}  // namespace game
