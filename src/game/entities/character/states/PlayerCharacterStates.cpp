/*
 * Drives the hero through peace, fight and death by answering events of her model. Enter() of each
 * state subscribes, and the handlers or timers then ask for the next state. A fight runs through
 * an enter, an attack and an exit state for either weapon, and PutAway() of the exit state decides
 * between the other weapon and peace. Health regeneration is shared by all of them: the enter
 * states and death stop it, while the end of an attack and the start of a peaceful state set it
 * going again.
 */
#include "game/entities/character/states/PlayerCharacterStates.h"

#include "game/audio/SoundHandler.h"
#include "game/audio/SoundsConfig.h"
#include "game/config/GameConfig.h"
#include "game/entities/character/CameraEvents.h"
#include "game/entities/character/CharacterConfig.h"
#include "game/entities/character/CharacterEvents.h"
#include "game/entities/character/model/BaseCharacterController.h"
#include "game/entities/weapons/IEntityCombatConfig.h"
#include "game/loot/LootableController.h"

namespace game {

namespace {

// The comparison is strict: a force equal to MinMotionForce still counts as a released joystick.
bool IsPressed(const CharacterModel& model, float pressForce) {
    return pressForce > model.CharacterConfig().Motion.MinMotionForce;
}

const CharacterCombatConfig& Combat(const CharacterModel& model) { return model.CharacterConfig().CharacterCombat; }

}  // namespace

// At peace

void BaseMotionPlayerCharacterState::Enter() {
    BaseMotionCharacterState::Enter();
    subscriptions.Add(model->OnPlayerInput, Bind<&BaseMotionPlayerCharacterState::OnPlayerInput>(this));
    subscriptions.Add(model->OnPlayerInputOver, Bind<&BaseMotionPlayerCharacterState::OnPlayerInputOver>(this));
    // Also covers a fight broken off in its enter state, where no attack state was left that would
    // have started it again.
    model->StartHpRegeneration();
}

void BaseMotionPlayerCharacterState::Attack() {
    SetState(model->IsRangeWeaponAvailable() ? CharacterState::RangeAttackEnter : CharacterState::MeleeAttackEnter);
}

// Turns the joystick into three cases: too weak a push ends a walk, a push while walking steers,
// and a push while standing begins to walk. The push that begins it doesn't reach MoveTo() here; a
// later one does, once IsMotion is true.
void BaseMotionPlayerCharacterState::OnPlayerInput(Vector3 direction, float pressForce) {
    if (!IsPressed(*model, pressForce)) {
        if (model->IsMotion) IdleStateEnter();
    } else if (model->IsMotion) {
        model->MoveTo(direction, pressForce);
    } else {
        MotionStateEnter();
    }
}

void BaseMotionPlayerCharacterState::OnPlayerInputOver() {
    // Tested before IdleStateEnter(), as only a walk that ends now asks for loot at once; letting
    // go while she stands doesn't.
    if (model->IsMotion) model->CallOverlapLootImmediatelyEvent();
    IdleStateEnter();
}

void MotionPlayerCharacterState::Enter() {
    BaseMotionPlayerCharacterState::Enter();
    subscriptions.Add(model->OnTargetCatched, Bind<&MotionPlayerCharacterState::Attack>(this));
    SwitchOn(model->OnLootCatched, CharacterState::Loot);
    SwitchOn(model->OnLootFailedLootCaught, CharacterState::FailedLoot);
    model->CallMotionEnterEvent();
    // OnTargetCatched tells of a new target, so one that is held already has to be asked for. It
    // comes last because Attack() leaves this state.
    if (model->IsTargetValid()) Attack();  // who came while she couldn't
}

void MotionPlayerCharacterState::LogicUpdate() {
    BaseMotionPlayerCharacterState::LogicUpdate();
    if (!model->IsMotion) model->CallOverlapLootEvent();
}

void LootPlayerCharacterState::Enter() {
    BaseMotionPlayerCharacterState::Enter();
    subscriptions.Add(model->OnStartMove, Bind<&LootPlayerCharacterState::OnStartMove>(this));
    subscriptions.Add(model->OnLootDestroyed, Bind<&LootPlayerCharacterState::OnLootDestroyed>(this));
    subscriptions.Add(model->OnTargetCatched, Bind<&LootPlayerCharacterState::OnTargetCatched>(this));
    subscriptions.Add(model->OnLootFailedLootCaught, Bind<&LootPlayerCharacterState::OnLootFailed>(this));
}

// Loot is reported over with true when she walks off, here and in the failed state's WalkOn(). The
// handlers for a target, a failure or nothing left to break pass false.
void LootPlayerCharacterState::OnStartMove() {
    model->CallLootOverEvent(true);
    SetState(CharacterState::Motion);
}

void LootPlayerCharacterState::OnLootDestroyed() {
    // Looks for the next thing first, so that the checks below see the Lootable found by this call
    // and not just the broken one.
    model->CallOverlapLootImmediatelyEvent();
    const Ref<LootableController>& next = model->Lootable;
    // A level equal to the tool's can still be broken: with a tool of level 2 she goes on to a
    // thing of level 2, but one of level 3 ends the looting.
    if (!next || next->IsDestroyed() || next->Level() > model->GetToolLevel()) model->CallLootOverEvent(false);
}

void LootPlayerCharacterState::OnTargetCatched() {
    // The looting is closed before Attack() asks for another state, so the fight doesn't begin
    // with it still open.
    model->CallLootOverEvent(false);
    Attack();
}

void LootPlayerCharacterState::OnLootFailed() {
    model->CallLootOverEvent(false);
    SetState(CharacterState::FailedLoot);
}

void FailedLootCharacterState::Enter() {
    BaseMotionPlayerCharacterState::Enter();
    subscriptions.Add(model->OnStartMove, Bind<&FailedLootCharacterState::WalkOn>(this));
    subscriptions.Add(model->OnTargetCatched, Bind<&FailedLootCharacterState::Attack>(this));
    // Bound to the model and not to this state, so Exit() has to cancel it: if she leaves within
    // the two frames, the call is not made.
    _delayedFailEnterCall = AfterFrames(2, Bind<&CharacterModel::CallOnFailStateEnter>(model.Get()));
}

void FailedLootCharacterState::LogicUpdate() {
    BaseMotionPlayerCharacterState::LogicUpdate();
    // A second way out beside OnStartMove, for when the distance has grown without that event.
    if (model->Character->IsFarAwayFromPlayer()) WalkOn();
}

void FailedLootCharacterState::Exit() {
    _delayedFailEnterCall.Cancel();
    BaseMotionPlayerCharacterState::Exit();
}

void FailedLootCharacterState::WalkOn() {
    model->CallLootOverEvent(true);
    SetState(CharacterState::Motion);
}

// Fighting

void BasePlayerAttackCharacterState::Enter() {
    BaseAttackCharacterState::Enter();
    subscriptions.Add(model->OnPlayerInput, Bind<&BasePlayerAttackCharacterState::OnPlayerInput>(this));
    subscriptions.Add(model->OnPlayerInputOver, Bind<&BasePlayerAttackCharacterState::IdleStateEnter>(this));
}

// The event goes out only on the change from standing to moving, so a joystick held down doesn't
// repeat it. IdleStateEnter() guards the way back likewise.
void BasePlayerAttackCharacterState::MotionStateEnter() {
    if (!model->IsMotion) model->CallStartAttackingEvent();
}

void BasePlayerAttackCharacterState::IdleStateEnter() {
    if (model->IsMotion) model->CallStopAttackEvent();
}

// A weak push stops her, the first strong one only reports the start, and the following ones move
// her. Inside the attack area the movement takes the enemy into account.
void BasePlayerAttackCharacterState::OnPlayerInput(Vector3 direction, float pressForce) {
    if (!IsPressed(*model, pressForce)) {
        IdleStateEnter();
    } else if (!model->IsMotion) {
        MotionStateEnter();
    } else if (model->IsInAttackArea) {
        model->MoveAccordingEnemyEvent(direction, pressForce);
    } else {
        model->MoveTo(direction, pressForce);  // nobody is left: she walks while she puts her weapon away
    }
}

void MeleeAttackEnterPlayerCharacterState::Enter() {
    BasePlayerAttackCharacterState::Enter();
    model->CallMeleeWeaponActivateEvent();
    model->CallMeleeAttackEnterEvent();
    model->ChangeIsRangeEnterQuick(true);
    EventHolder<CameraEvents::OnAttackCamera>::CallEvent({});
    // The target may be lost before the weapon is ready; then she goes straight to the exit state
    // without having attacked.
    SwitchOn(model->OnTargetLost, CharacterState::MeleeAttackExit);
    // Stays off through the attack, whose Exit() turns it on again.
    model->StopHpRegeneration();
    DoAfter(Combat(*model).AttackMeleeEnterTime, Bind(this, [this] { SetState(CharacterState::MeleeAttack); }));
}

void MeleeAttackPlayerCharacterState::Enter() {
    BasePlayerAttackCharacterState::Enter();
    SwitchOn(model->OnTargetLost, CharacterState::MeleeAttackExit);
    // A change of weapon takes the same way as a lost target: the tool is put away first, and
    // PutAway() finds out which of the two it was.
    SwitchOn(model->OnChangeToRangeAttack, CharacterState::MeleeAttackExit);
    model->CallMeleeAttackStateEnterEvent();
}

void MeleeAttackPlayerCharacterState::Exit() {
    model->StartHpRegeneration();
    BasePlayerAttackCharacterState::Exit();
}

void MeleeAttackExitPlayerCharacterState::Enter() {
    BasePlayerAttackCharacterState::Enter();
    // A new target while the tool is being put away takes her back into the melee fight, whichever
    // weapon is available.
    SwitchOn(model->OnTargetCatched, CharacterState::MeleeAttackEnter);
    EventHolder<CameraEvents::OnFollowingCamera>::CallEvent({});
    model->CallSmoothRotateToEvent(Vector3::Zero);  // no goal yet: the joystick may give one
    DoAfter(Combat(*model).AttackMeleeExitTime, Bind<&MeleeAttackExitPlayerCharacterState::PutAway>(this));
}

void MeleeAttackExitPlayerCharacterState::PutAway() {
    model->CallMeleeWeaponDeactivateEvent();
    model->CallMeleeAttackStateExitEvent();
    // With an enemy in the area and a gun at hand she goes on with the gun. Without a gun she
    // passes through Motion, whose Enter() attacks again if the target is still valid.
    SetState(model->IsInAttackArea && model->IsRangeWeaponAvailable() ? CharacterState::RangeAttackEnter
                                                                      : CharacterState::Motion);
}

void RangeAttackEnterPlayerCharacterState::Enter() {
    BasePlayerAttackCharacterState::Enter();
    model->CallRangeWeaponActivateEvent();
    model->CallRangeAttackEnterEvent();
    model->CallTakeOutRangeWeaponEvent();
    EventHolder<CameraEvents::OnAttackCamera>::CallEvent({});
    SwitchOn(model->OnTargetLost, CharacterState::RangeAttackExit);
    model->StopHpRegeneration();
    DoAfter(Combat(*model).AttackRangeEnterTime, Bind(this, [this] { SetState(CharacterState::RangeAttack); }));
}

void RangeAttackPlayerCharacterState::Enter() {
    BasePlayerAttackCharacterState::Enter();
    SwitchOn(model->OnTargetLost, CharacterState::RangeAttackExit);
    // As in melee, the change of weapon goes by way of the exit state, so the gun is put down
    // before the tool comes out.
    SwitchOn(model->OnChangeToMeleeAttack, CharacterState::RangeAttackExit);
    model->CallReloadAnimationEnd();
    model->CallRangeAttackStateEnterEvent();
}

void RangeAttackPlayerCharacterState::Exit() {
    model->StartHpRegeneration();
    BasePlayerAttackCharacterState::Exit();
}

void RangeAttackExitPlayerCharacterState::Enter() {
    BasePlayerAttackCharacterState::Enter();
    model->CallChangeShootingState(false);
    model->CallSmoothRotateToEvent(Vector3::Zero);  // no goal yet: the joystick may give one
    model->CallPutDownRangeWeaponEvent();
    SwitchOn(model->OnTargetCatched, CharacterState::RangeAttackEnter);
    model->CallRangeAttackStateExitEvent();
    EventHolder<CameraEvents::OnFollowingCamera>::CallEvent({});
    // With an enemy still in the area the wait is 0, so the tool follows at once; otherwise
    // putting the gun away takes its full time.
    DoAfter(model->IsInAttackArea ? 0 : Combat(*model).AttackRangeExitTime,
            Bind<&RangeAttackExitPlayerCharacterState::PutAway>(this));
}

void RangeAttackExitPlayerCharacterState::PutAway() {
    model->CallRangeWeaponDeactivateEvent();
    model->CallRangeAttackStageExitEvent();
    // Needs no check for a weapon, unlike the melee side: here an enemy in the area is enough for
    // the tool.
    SetState(model->IsInAttackArea ? CharacterState::MeleeAttackEnter : CharacterState::Motion);
}

// Fallen

DeadCharacterState::DeadCharacterState(CharacterModel& model, IStateSwitcher<CharacterState>& switcher,
                                       Ref<SoundHandler> soundHandler, IEntityCombatConfig& entityCombatConfig)
    : BaseCharacterState(model, switcher),
      _soundHandler(std::move(soundHandler)),
      _entityCombatConfig(entityCombatConfig) {}

void DeadCharacterState::Enter() {
    BaseCharacterState::Enter();
    model->StopHpRegeneration();
    subscriptions.Add(model->OnRestore, Bind<&DeadCharacterState::OnRestore>(this));
    // The character may have been marked dead before this state was entered; the check keeps the
    // death from being handled twice.
    if (!model->Character->IsDead()) model->Character->HandleDead();
    if (_soundHandler) _soundHandler->PlayMonkeyDeath(GameConfig::Instance->Sounds->UnitDeathSounds.GetRandom());
    // The rest of the game hears of her death only after the delay. The state itself stays until
    // OnRestore.
    DoAfter(_entityCombatConfig.DeadDelay(),
            Bind(this, [] { EventHolder<CharacterEvents::OnCharacterHealthOver>::CallEvent({}); }));
}

void DeadCharacterState::OnRestore() {
    // Cleared before the switch, because Motion can start an attack in its Enter() and she mustn't
    // be dead by then.
    model->Character->SetCharacterDeadState(false);
    EventHolder<CameraEvents::OnFollowingCamera>::CallEvent({});  // the fight in which she fell is over
    SetState(CharacterState::Motion);
}

}  // namespace game
