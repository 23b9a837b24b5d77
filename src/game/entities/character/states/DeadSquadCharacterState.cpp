/*
 * Carries a squad unit from death to standing again. Enter() either starts a fresh death or puts
 * down a unit that was dead already, and after a delay LieDown() ties it to the squad's death
 * timer and the revive button. Timer, click and OnReviveRequested meet in Revive(), which respawns
 * the unit but doesn't leave the state. That waits for the model's OnRestore, and StandUp() then
 * picks the next state.
 */
#include "game/entities/character/states/DeadSquadCharacterState.h"

#include "game/audio/SoundHandler.h"
#include "game/audio/SoundsConfig.h"
#include "game/config/GameConfig.h"
#include "game/economy/timers/ITimer.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/SquadsConfig.h"
#include "game/entities/squad/units/SquadUnitCharacterController.h"

namespace game {

DeadSquadCharacterState::DeadSquadCharacterState(CharacterModel& model, IStateSwitcher<CharacterState>& switcher,
                                                 Ref<SoundHandler> soundHandler)
    : BaseCharacterState(model, switcher),
      _character(Cast<SquadUnitCharacterController>(model.Character)),
      _soundHandler(std::move(soundHandler)) {}

void DeadSquadCharacterState::Enter() {
    using Self = DeadSquadCharacterState;
    BaseCharacterState::Enter();
    subscriptions.Add(model->OnRestore, Bind<&Self::OnRestore>(this));
    subscriptions.Add(_character->OnReviveRequested, Bind<&Self::Revive>(this));
    subscriptions.Hear<NPCEvents::SquadUnit::OnReviveClick>(Bind<&Self::OnReviveClick>(this));
    model->StopHpRegeneration();
    _character->HandleDead();
    _character->SetPathfindingEnabled(false);
    model->CallLootableLost();
    // Asked before Die() sets the death timer, so a death that begins now isn't taken for an old
    // one.
    _wasDeadBefore = _character->IsSquadDead();
    _wasDeadBefore ? LieBesideHero() : Die();
    _lyingDown = After(model->SquadConfig().Combat.LayDownDelayAfterDeath, Bind<&Self::LieDown>(this));
}

void DeadSquadCharacterState::Exit() {
    // Leaving before the delay is over must not let LieDown() show the revive UI for a unit in
    // another state.
    _lyingDown.Cancel();
    model->ReleaseUnitTarget();
    // The timer belongs to the squad and can outlive this state, so the callback has to be taken
    // back.
    if (_deathTimer) _deathTimer->RemoveCallback(Bind<&DeadSquadCharacterState::Revive>(this));
    _deathTimer = nullptr;
    _character->DeactivateReviveUI();
    _character->Squad().DeathHelper->RemoveUnitFromActiveDeadUnits(_character->UnitId());
}

// Its time begins at once: whoever closes the game now finds it dead.
void DeadSquadCharacterState::Die() {
    if (_soundHandler) _soundHandler->PlayMonkeyDeath(GameConfig::Instance->Sounds->UnitDeathSounds.GetRandom());
    _character->SetSquadDeathTimer();
}

// Nobody has seen yet where it was. In raids it begins beside her.
void DeadSquadCharacterState::LieBesideHero() {
    model->InitHealth(0);
    if (model->IsRaidMode) return;
    if (const Ref<Transform> place = model->GetSquadUnitTarget()) _character->SetTo(place->Position());
}

void DeadSquadCharacterState::LieDown() {
    _character->OnWrithingAction();
    _deathTimer = _character->Squad().GetDeathTimer(_character->UnitId());
    // The time may have run out during the delay or while the game was closed; then it revives
    // without showing any UI.
    if (!_deathTimer || _deathTimer->IsCompleted()) return Revive();
    _deathTimer->AddCallback(Bind<&DeadSquadCharacterState::Revive>(this));
    _character->ActivateReviveUI(_deathTimer);
    _character->Squad().DeathHelper->AddUnitToActiveDeadUnits(Ref<IDeadSquadUnit>(_character));
}

// Whoever wants it: the timer, the player, or a raid that goes on. Then it gets up by itself.
void DeadSquadCharacterState::Revive() {
    // Several callers can ask for the same revival; whoever comes after the unit has stopped being
    // dead changes nothing.
    if (!_character->IsDead()) return;
    _lyingDown.Cancel();
    if (_deathTimer) _deathTimer->RemoveCallback(Bind<&DeadSquadCharacterState::Revive>(this));
    _deathTimer = nullptr;
    _character->SetPathfindingEnabled(true);
    _character->Respawn();
    _character->SetReceiveDamage(false);  // until it stands: nobody dies twice
    _character->ResetSquadDeathTimer();
    _character->DeactivateReviveUI();
}

void DeadSquadCharacterState::OnRestore() {
    DoAfter(model->SquadConfig().Combat.StandUpDelayAfterDeath, Bind<&DeadSquadCharacterState::StandUp>(this));
}

// Damage is switched on again before the state changes, since no later step here would do it.
void DeadSquadCharacterState::StandUp() {
    _character->SetReceiveDamage(true);
    SetState(_character->IsUserCalled() ? CharacterState::Motion : CharacterState::WaitForCall);
}

void DeadSquadCharacterState::OnReviveClick(const NPCEvents::SquadUnit::OnReviveClick& click) {
    // The click names a unit by its ID, and the state of another fallen unit may hear it too.
    if (click.ID == _character->UnitId()) Revive();
}

}  // namespace game
