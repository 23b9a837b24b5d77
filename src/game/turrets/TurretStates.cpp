/*
 * Decides when a turret rests, aims, attacks and reloads. The states share one context: the
 * overlap view looks for the target in LogicUpdate, and the rotation view follows it in
 * LateUpdate. A target leads from Idle to Aiming, or straight to Attack if nothing can turn; an
 * empty magazine leads from Attack to Reload, and from there back to the target or to Idle. Enter
 * switches the search on and Exit switches it off.
 */
#include "game/turrets/TurretStates.h"

#include "game/turrets/TurretConfig.h"
#include "game/turrets/TurretPresentationViews.h"

namespace game {

namespace {

void SetSearching(TurretContext& turret, bool isSearching) {
    if (turret.OverlapView) turret.OverlapView->SetSearching(isSearching);
}
void Search(TurretContext& turret) {
    if (turret.OverlapView) turret.OverlapView->Tick();
}
void RotateToTarget(TurretContext& turret) {
    if (turret.RotationView && turret.HasTarget()) turret.RotationView->RotateTo(*turret.Target);
}
// AimingTurretState uses RotationView without a check and relies on this choice.
TurretStateType StateAgainstTarget(const TurretContext& turret) {
    return turret.RotationView ? TurretStateType::Aiming : TurretStateType::Attack;
}

}  // namespace

// Idle

void IdleTurretState::Enter() {
    constexpr float usualRefillDelay = 2;
    // Let go before the search begins, so that LogicUpdate leaves Idle for a target found afresh.
    model->Target = {};
    if (model->AnimationView) model->AnimationView->PlayIdle();
    SetSearching(*model, true);
    if (model->RotationView) model->RotationView->RotateToDefault();
    model->OnStateChanged(TurretStateType::Idle);
    if (const auto& reload = model->Config->Reload) {
        // A delay of zero or less in the config means the usual one, not an instant refill.
        const float delay = reload->IdleRefillDelay > 0 ? reload->IdleRefillDelay : usualRefillDelay;
        DoAfter(delay, Bind(this, [this] { model->RefillAmmo(); }));
    }
}

void IdleTurretState::LogicUpdate() {
    Search(*model);
    if (model->HasTarget()) SetState(StateAgainstTarget(*model));
}

void IdleTurretState::Exit() { SetSearching(*model, false); }

// Aiming

void AimingTurretState::Enter() {
    model->OnStateChanged(TurretStateType::Aiming);
    SetSearching(*model, true);
    if (model->AnimationView) model->AnimationView->PlayNone();
    // Clears the last target's answer, which LateUpdate could otherwise take for this one's and
    // attack at once.
    model->RotationView->BeginAiming();
}

void AimingTurretState::LogicUpdate() {
    Search(*model);
    if (!model->HasTarget()) SetState(TurretStateType::Idle);
}

void AimingTurretState::LateUpdate() {
    RotateToTarget(*model);
    // Asked after the turn, so the answer belongs to this frame. The target is tested again
    // because RotateToTarget skips the turn without one.
    if (model->HasTarget() && model->RotationView->IsAimed()) SetState(TurretStateType::Attack);
}

void AimingTurretState::Exit() { SetSearching(*model, false); }

// Attack

void AttackTurretState::Enter() {
    model->OnStateChanged(TurretStateType::Attack);
    SetSearching(*model, true);
    if (model->AttackView) model->AttackView->OnEnterAttack();
}

void AttackTurretState::LogicUpdate() {
    Search(*model);
    if (!model->HasTarget()) {
        // With the target gone, an empty magazine is still reloaded at once instead of waiting for
        // the refill in Idle.
        SetState(model->CurrentAmmo() < 1 ? TurretStateType::Reload : TurretStateType::Idle);
    } else if (Clock::Time() >= _nextAttackTime) {
        PerformAttack();
    }
}

void AttackTurretState::PerformAttack() {
    // Leaves _nextAttackTime alone, so the held attack comes with the first update that finds the
    // turret aimed again.
    if (model->RotationView && !model->RotationView->IsAimed()) return;
    if (model->AnimationView) model->AnimationView->PlayAttack();
    if (model->AttackView) model->AttackView->ExecuteAttack();
    // A rate of 4 gives 0.25 s between attacks; a rate of 0 counts as 0.01 and gives 100 s instead
    // of a division by zero. It counts from now, so time lost while waiting isn't made up by a
    // burst.
    _nextAttackTime = Clock::Time() + 1 / std::max(model->AttackRate(), 0.01f);
    if (const auto& reload = model->Config->Reload) model->ConsumeAmmo(reload->AmmoWastePerAttack);
    // Comes last, when the attack is done and paid for, since it ends this state.
    if (model->CurrentAmmo() < 1) SetState(TurretStateType::Reload);
}

void AttackTurretState::LateUpdate() { RotateToTarget(*model); }
void AttackTurretState::Exit() { SetSearching(*model, false); }

// Reload

void ReloadTurretState::Enter() {
    model->OnStateChanged(TurretStateType::Reload);
    if (model->AnimationView) model->AnimationView->PlayReloadStart();
    SetSearching(*model, true);
    DoAfter(model->FullReloadDuration(), Bind<&ReloadTurretState::CompleteReload>(this));
}

// The search goes on, so that CompleteReload can turn to a target at once.
void ReloadTurretState::LogicUpdate() { Search(*model); }

void ReloadTurretState::CompleteReload() {
    // Before the change of state, or Attack could start with an empty magazine.
    model->RefillAmmo();
    if (model->AnimationView) model->AnimationView->PlayReloadComplete();
    SetState(model->HasTarget() ? StateAgainstTarget(*model) : TurretStateType::Idle);
}

void ReloadTurretState::Exit() { SetSearching(*model, false); }

}  // namespace game
