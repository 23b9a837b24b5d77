/*
 * Takes the upgrade of one turret type from payment through a timer to the claim, and shows its
 * panel while she stands in the trigger. Level, state and power are saved together under the
 * turret's id, and the saved state decides what may happen: StartUpgrade makes it Upgrading, the
 * end of the timer UpgradeReady, and ClaimUpgrade Ready again with one level more. RefreshPanel
 * works out from all this whether the panel is due, so it must follow each change that bears on
 * it.
 */
#include "game/turrets/buildspots/GlobalTurretUpgradeController.h"

#include "game/economy/resources/IResourcesService.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/economy/stats/StatsRegistry.h"
#include "game/economy/timers/ITimer.h"
#include "game/interaction/BaseInteractionTrigger.h"
#include "game/inventory/ITotalPowerProvider.h"
#include "game/messaging/IMessagingService.h"
#include "game/publisher/PublisherTuning.h"
#include "game/turrets/buildspots/IBuildSpotProgressionSpawner.h"
#include "game/turrets/buildspots/ITurretRegistry.h"
#include "game/turrets/buildspots/TurretBuildSpotEvents.h"

namespace game {

DEFINE_REFLECTION(GlobalTurretUpgradeController, NoBase, _turretData, _uiAnchor, _trigger)
REGISTER_TYPE(GlobalTurretUpgradeController);

// ---- State

bool GlobalTurretUpgradeController::HasNextUpgrade() const { return Next() != nullptr; }
bool GlobalTurretUpgradeController::HasAffordableUpgrade() const {
    const GlobalTurretUpgradeBundle* next = Next();
    // The bundle is tested before its price is read, since there is none after the last level.
    return HasStarted() && !HasActiveProgression() && next &&
           _services.Resources->IsResourcesEnough(next->Condition.Resources);
}

TurretBuildSpotState GlobalTurretUpgradeController::CurrentState() const {
    // Ready and unknown values count as Built: for a whole type there is no empty spot.
    switch (static_cast<GlobalTurretUpgradeState>(Info().State)) {
        case GlobalTurretUpgradeState::Upgrading:
            return TurretBuildSpotState::Upgrading;
        case GlobalTurretUpgradeState::UpgradeReady:
            return TurretBuildSpotState::UpgradeReady;
        default:
            return TurretBuildSpotState::Built;
    }
}
Ptr<Sprite> GlobalTurretUpgradeController::ProgressionIcon() const { return _turretData->Icon; }
int GlobalTurretUpgradeController::FreeSkipSeconds() const {
    return PublisherTuning::remoteConfig.Current().MaxFreeSkipSeconds;
}

void GlobalTurretUpgradeController::SetState(GlobalTurretUpgradeState state) {
    // Starts from the saved info, so level and power survive a change of state.
    GlobalTurretUpgradeInfo info = Info();
    info.State = static_cast<int>(state);
    _services.Upgrades->SaveState(TurretId(), info);
}

void GlobalTurretUpgradeController::OnEnable() {
    if (!_turretData || _turretData->Id.empty()) {
        Log::Error("[GlobalTurretUpgradeController] BaseTurretData with non-empty Id is required.");
        return SetEnabled(false);
    }
    _subscriptions.Add(_trigger->OnEnter, Bind<&GlobalTurretUpgradeController::RefreshPanel>(this));
    _subscriptions.Add(_trigger->OnExit, Bind<&GlobalTurretUpgradeController::RefreshPanel>(this));
    // Just marks the price; OnUpdate then refreshes once, however many messages came.
    _subscriptions.Hear<ResourceValueUpdatedMessage>(
        *_services.Messages, Bind(this, [this](const ResourceValueUpdatedMessage&) { _isPriceStale = true; }));
    _services.Registry->Register(*this);
    // The first time this is left to OnStart, which must pick up a saved timer before. Later
    // enablings do it here.
    if (HasStarted() && _services.Progressions) _services.Progressions->Register(*this);
}

void GlobalTurretUpgradeController::OnDisable() {
    _subscriptions.Clear();
    _services.Registry->Unregister(*this);
    // OnEnable gave up without data, so there is no progression or panel to take back.
    if (!_turretData) return;
    if (_services.Progressions) _services.Progressions->Unregister(*this);
    if (std::exchange(_isPanelShown, false)) EventHolder<TurretBuildSpotEvents::OnSpotExited>::CallEvent({TurretId()});
}

void GlobalTurretUpgradeController::OnStart() {
    ReconcilePower();
    _timer = _services.Upgrades->TryGetTimer(TurretId());
    // An upgrade saved as running goes on after a restart. If its timer is gone, it counts as
    // finished, else it would stay in Upgrading for good.
    if (CurrentState() == TurretBuildSpotState::Upgrading) {
        _timer ? _timer->AddCallback(Bind<&GlobalTurretUpgradeController::HandleTimerCompleted>(this))
               : HandleTimerCompleted();
    }
    if (_services.Progressions) _services.Progressions->Register(*this);
    RefreshPanel();
}

/// Designers may have changed what the levels give.
void GlobalTurretUpgradeController::ReconcilePower() {
    GlobalTurretUpgradeInfo info = Info();
    const int power = _turretData->GetGlobalUpgradePowerSum(info.UpgradeLevel);
    // The exchange puts in the new sum and yields the old: 120 saved and 150 now means a save and
    // a recalculation, while equal sums cost nothing.
    if (std::exchange(info.Power, power) == power) return;
    _services.Upgrades->SaveState(TurretId(), info);
    if (_services.TotalPower) _services.TotalPower->RecalculateTotalPower();
}

// ---- Upgrade

void GlobalTurretUpgradeController::StartUpgrade() {
    // Also makes sure that Next() below isn't null, and that a second call can't pay again while
    // the upgrade runs.
    if (!HasAffordableUpgrade()) return;
    const LevelCost& price = Next()->Condition;
    _services.Resources->RemoveResource(price.Resources);
    // Saved before OnProgressionStarted, so whoever hears it already finds the state Upgrading.
    // RefreshPanel then takes the panel away.
    SetState(GlobalTurretUpgradeState::Upgrading);
    _timer = _services.Upgrades->StartOrGetTimer(TurretId(), price.Time);
    OnProgressionStarted(_timer);
    RefreshPanel();
    // The last step: a timer that is over completes inside this call.
    _timer->AddCallback(Bind<&GlobalTurretUpgradeController::HandleTimerCompleted>(this));
}

void GlobalTurretUpgradeController::HandleTimerCompleted() {
    // Saved first, because ClaimUpgrade refuses in any other state, even if it is called from
    // within OnClaimReady.
    SetState(GlobalTurretUpgradeState::UpgradeReady);
    OnClaimReady();
}

void GlobalTurretUpgradeController::ClaimUpgrade() {
    // A second claim ends here, as the first has set the state to Ready.
    if (CurrentState() != TurretBuildSpotState::UpgradeReady) return;
    // Fetched before the level rises; afterwards Next() would give the upgrade after this one.
    const GlobalTurretUpgradeBundle* bundle = Next();
    _services.Upgrades->RemoveTimer(TurretId());
    _timer = nullptr;
    GlobalTurretUpgradeInfo info = Info();
    ++info.UpgradeLevel;
    info.Power = _turretData->GetGlobalUpgradePowerSum(info.UpgradeLevel);
    info.State = static_cast<int>(GlobalTurretUpgradeState::Ready);
    // Level, power and state go out in one save, so no claim is stored by halves. The total power
    // is worked out after it, from the new value.
    _services.Upgrades->SaveState(TurretId(), info);
    if (_services.TotalPower) _services.TotalPower->RecalculateTotalPower();
    // If the bundle is no longer there, the level still rises and listeners get an empty option.
    _services.Messages->Publish(OnUpgradeClaimed{TurretId(), bundle ? bundle->UpgradeOption : TurretUpgradeOption()});
    OnProgressionEnded();
    RefreshPanel();
}

// ---- What she sees

// Resources come one by one, often many in a frame.
void GlobalTurretUpgradeController::OnUpdate() {
    // The mark is cleared outside the trigger too; nothing is lost, since entering refreshes the
    // panel anyway.
    if (std::exchange(_isPriceStale, false) && _trigger->IsInside()) RefreshPanel();
}

void GlobalTurretUpgradeController::RefreshPanel() {
    const GlobalTurretUpgradeBundle* next = Next();
    if (!_trigger->IsInside() || HasActiveProgression() || !next) {
        // The exit is told once for each panel shown, however often this is called.
        if (std::exchange(_isPanelShown, false)) {
            EventHolder<TurretBuildSpotEvents::OnSpotExited>::CallEvent({TurretId()});
        }
        return;
    }
    _isPanelShown = true;
    const int level = UpgradeLevel();
    TurretBuildSpotPanelData panel;
    panel.SpotId = TurretId();
    panel.State = TurretBuildSpotState::Built;
    panel.Title = _turretData->Name;
    panel.Icon = _turretData->Icon;
    panel.Resources = next->Condition.Resources;
    panel.CanAfford = _services.Resources->IsResourcesEnough(panel.Resources);
    // Upgrades count from 0 and levels from 1: with no upgrade yet the panel shows 1 and 2.
    panel.CurrentLevel = level + 1;
    panel.NextLevel = level + 2;
    panel.CurrentPower = _turretData->GetGlobalUpgradePowerSum(level);
    // A sum of 100 and a next upgrade worth 30 show as 100 and 130.
    panel.NextPower = panel.CurrentPower + next->Power;
    panel.StatsRegistry = _turretData->StatsAtLevel(level);
    const TurretUpgradeBundle* stats = _turretData->GetSingleOptionUpgradeBundle(level);
    // Without such a bundle the panel appears with no bonuses.
    if (stats && !stats->Options.empty()) panel.PreviewBonuses = stats->Options.front().StatBonuses;
    panel.SpotController = Ref<ITurretBuildSpot>(*this);
    // Sent again on each refresh while she stays inside, which is how a shown panel learns that
    // the price can now be paid.
    EventHolder<TurretBuildSpotEvents::OnSpotEntered>::CallEvent({TurretId(), panel});
}

}  // namespace game
