/*
 * Accompanies one building or upgrading turret spot from the countdown to the claim. Show() ties
 * the panel to its owner's events and trigger, and ShowJob() then reads the owner's state afresh
 * at each change. Clicks go back to the owner or to the timer skip, and Follow() keeps the panel
 * at the owner's anchor. It destroys its own object when the progression ends or the owner is
 * gone.
 */
#include "game/ui/buildspots/BuildSpotProgressionPanelController.h"

#include "game/economy/timers/ITimer.h"
#include "game/interaction/BaseInteractionTrigger.h"
#include "game/turrets/buildspots/IBuildSpotProgressionOwner.h"
#include "game/ui/panels/StationPlace.h"
#include "game/ui/skips/TimerSkip.h"
#include "game/ui/stations/JobPanel.h"

namespace game {

DEFINE_REFLECTION(BuildSpotProgressionPanelController, NoBase, _place, _job)
REGISTER_TYPE(BuildSpotProgressionPanelController);

using Self = BuildSpotProgressionPanelController;

void BuildSpotProgressionPanelController::OnWake() {
    _job->OnSkip.Add(Bind<&Self::Skip>(this));
    _job->OnClaim.Add(Bind<&Self::Claim>(this));
}

void BuildSpotProgressionPanelController::Show(IBuildSpotProgressionOwner& owner) {
    // Nothing here lets go of an earlier owner's events, so a second call would mix two owners.
    _owner = Ref<IBuildSpotProgressionOwner>(owner);
    _subscriptions.Add(owner.OnProgressionStarted, Bind(this, [this](const Ptr<ITimer>&) { ShowJob(); }));
    _subscriptions.Add(owner.OnClaimReady, Bind<&Self::ShowJob>(this));
    _subscriptions.Add(owner.OnProgressionEnded, Bind(this, [this] {
                           _subscriptions.Clear();  // a wave that begins in the same frame switches the trigger off
                           Destroy(Owner());
                       }));
    BaseInteractionTrigger& trigger = *owner.Trigger();
    _subscriptions.Add(trigger.OnEnter, Bind(this, [this] { SetNear(true); }));
    _subscriptions.Add(trigger.OnExit, Bind(this, [this] { SetNear(false); }));

    // The player may stand inside already, with no OnEnter to wait for. Then the place jumps at
    // once, and SetNear() below brings the rest in line.
    if (trigger.IsInside()) _place->JumpBeside();
    ShowJob();
    SetNear(trigger.IsInside());
    _positioner.Start(Bind<&Self::Follow>(this));
}

void BuildSpotProgressionPanelController::ShowJob() {
    const TurretBuildSpotState state = _owner->CurrentState();
    _job->SetIcon(_owner->ProgressionIcon());
    if (state == TurretBuildSpotState::BuildReady || state == TurretBuildSpotState::UpgradeReady) {
        // Readiness is asked before the timer, so a finished job shows as done even if its timer
        // is still there.
        _job->ShowDone();
    } else if (const Ptr<ITimer> timer = _owner->ActiveTimer()) {
        _job->ShowTimer(timer, _owner->FreeSkipSeconds());
    }
}

void BuildSpotProgressionPanelController::SetNear(bool isNear) {
    _job->SetNear(isNear);
    _place->MoveBeside(isNear);
}

void BuildSpotProgressionPanelController::Skip() {
    // The owner may have gone, or the timer have ended, by the time of the click.
    const Ptr<ITimer> timer = _owner ? _owner->ActiveTimer() : nullptr;
    if (!timer) return;
    SkipTimer(*_timers, timer, {.Placement = "rew_skip_turret_build", .MaxFreeSeconds = _owner->FreeSkipSeconds()});
}

void BuildSpotProgressionPanelController::Claim() {
    if (!_owner) return;
    // ShowJob() shows a job as done in two states only, so what isn't a ready upgrade is taken for
    // a ready build.
    _owner->CurrentState() == TurretBuildSpotState::UpgradeReady ? _owner->ClaimUpgrade() : _owner->ClaimBuild();
}

void BuildSpotProgressionPanelController::Follow() {
    // This catches an owner that went without announcing the end.
    if (!_owner) return Destroy(Owner());
    const Ref<Transform> anchor = _owner->UiAnchor();
    // Read again at each call, so the panel returns together with its anchor.
    _job->Owner().SetActive(anchor->Owner().IsActive());  // zones are switched off with their spots
    _place->Follow(anchor->Position());
}

}  // namespace game
