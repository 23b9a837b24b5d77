/*
 * Decides when a loot raid is won and guides the player to what is still missing. AddTargets takes
 * over the spawned targets and listens for kills, the opened box, collected loot, falls and
 * restarts; what can finish the raid ends in TryComplete. Once the scene has loaded, Begin starts
 * the clock and the waypoints. A finished task with a closed box narrows the waypoints to the box,
 * and with both done the raid is completed.
 */
#include "game/raids/loot/LootRaidObjectivesHandler.h"

#include "game/core/LevelEvents.h"
#include "game/core/SceneMessages.h"
#include "game/entities/character/CameraEvents.h"
#include "game/entities/enemies/IEnemyDamageable.h"
#include "game/loot/LootableController.h"
#include "game/loot/LootableData.h"
#include "game/loot/LootableEvents.h"
#include "game/raids/loot/LootRaidProgressHandler.h"
#include "game/raids/loot/LootRaidResourceTracker.h"
#include "game/raids/loot/RaidTimerHelper.h"
#include "game/raids/loot/RaidWaypointsHandler.h"
#include "game/scenes/level/ILevelSM.h"

namespace game {

void LootRaidObjectivesHandler::AddTargets(LootRaidTargets targets) {
    using Self = LootRaidObjectivesHandler;
    _targets = std::move(targets);
    // HandleKill counts down from here, so the list must hold just those enemies whose death the
    // hunt needs.
    _enemiesLeft = EnemiesTotal();
    for (const Ref<IEnemyDamageable>& enemy : _targets.Enemies) {
        _subscriptions.Add(enemy->OnEnemyKilled, Bind<&Self::HandleKill>(this));
    }
    // A ground without a box counts as having it open, so that the raid then hangs on the task
    // alone.
    _isBoxOpen = !_targets.StashBox;
    if (!_isBoxOpen) {
        _subscriptions.Add(_targets.StashBox->OnDeactivateAsWaypointTarget, Bind<&Self::HandleBoxOpened>(this));
    }
    _subscriptions.Add(_services.Progress->Haul().OnCollected, Bind<&Self::TryComplete>(this));
    // While the flag is set, a late kill or pick-up is counted but can't win the raid. The restart
    // clears it and checks at once, as no further event might come.
    _subscriptions.Hear<LevelEvents::OnLoseEnter>(Bind(this, [this] { _hasFallen = true; }));
    _subscriptions.Hear<LevelEvents::OnRestart>(Bind(this, [this] {
        _hasFallen = false;
        TryComplete();
    }));
    _subscriptions.Hear<SceneLoadedMessage>(*_services.Messages, Bind<&Self::Begin>(this));
    OnChanged();
}

void LootRaidObjectivesHandler::Begin() {
    constexpr float UntilFirstLook = 1;
    _services.Clock->Initialize();
    std::vector<Ref<IWaypointTarget>> goals{_targets.Things.begin(), _targets.Things.end()};
    // In a hunt the enemies replace the things as goals, since gathering doesn't bring the win any
    // nearer.
    if (_services.Progress->TaskType() == LootRaidTaskType::KillEnemies) {
        goals.assign(_targets.Enemies.begin(), _targets.Enemies.end());
    }
    goals.push_back(_targets.StashBox);
    _services.Waypoints->Start(std::move(goals), _targets.Ship);
    After(UntilFirstLook, Bind(this, [this] { ShowTarget(); }));
}

void LootRaidObjectivesHandler::HandleKill() {
    --_enemiesLeft;
    // Listeners hear of the new count before the raid may be completed by it.
    OnChanged();
    TryComplete();
}

void LootRaidObjectivesHandler::HandleBoxOpened() {
    _isBoxOpen = true;
    OnChanged();
    TryComplete();
}

Ptr<ResourceData> LootRaidObjectivesHandler::MissingResource() const {
    // Goes by the order of the targets and stops at the first that falls short: of 10 wanted, 9
    // are too few and 10 are enough. What still flies to its counter is included, because CountOf
    // reads the haul and not the landed part. Null means that there is enough of everything, also
    // when the raid names no targets.
    for (const ResourceCapacity& target : _services.Progress->CurrentRaidInfo()->TargetResources) {
        if (_services.Progress->Haul().CountOf(*target.Data) < target.Capacity) return target.Data;
    }
    return nullptr;
}

bool LootRaidObjectivesHandler::IsTaskDone() const {
    return _services.Progress->TaskType() == LootRaidTaskType::KillEnemies ? _enemiesLeft == 0 : !MissingResource();
}

void LootRaidObjectivesHandler::TryComplete() {
    // Pick-ups go on after the win and lead here again; the second test keeps the raid from being
    // completed twice.
    if (_hasFallen || _services.Progress->IsLocalRaidDone() || !IsTaskDone()) return;
    if (!_isBoxOpen) return LeadToBox();
    // Comes first, because it sets the flag that the guard above reads: should a step below lead
    // back here, it returns at once.
    _services.Progress->RaidDone();
    _services.Clock->SetDone();
    _services.Waypoints->Stop();
    _services.Level->SetState(LevelType::RaidComplete);
}

/// Past all that is left.
void LootRaidObjectivesHandler::LeadToBox() {
    // The exchange gives the old value, so the route is set on the first call only. Without it
    // each further pick-up before the box is open would start the waypoints anew.
    if (std::exchange(_isLedToBox, true)) return;
    _services.Waypoints->Start({_targets.StashBox}, _targets.Ship);
}

bool LootRaidObjectivesHandler::ShowTarget() {
    // The task goes before the box. If the box was opened early, only the task is left to show.
    if (!IsTaskDone()) {
        ShowTask();
    } else if (!_isBoxOpen) {
        ShowBox();
    } else {
        return false;
    }
    return true;
}

void LootRaidObjectivesHandler::ShowTask() {
    const bool isHunt = _services.Progress->TaskType() == LootRaidTaskType::KillEnemies;
    const Ref<IWaypointTarget> nearest = _services.Waypoints->Nearest(
        isHunt ? std::vector<Ref<IWaypointTarget>>{_targets.Enemies.begin(), _targets.Enemies.end()}
               : Sources(MissingResource()));
    if (!nearest) return;
    // The cast is made now and its result is kept for the camera's arrival. A target that is no
    // IObserveable is shown all the same, just without the call to Observe.
    EventHolder<CameraEvents::OnShowAsked>::CallEvent({.Places = {nearest->GetTransform()},
                                                       .CanWait = false,
                                                       .WhenThere = Bind([thing = Cast<IObserveable>(nearest)] {
                                                           if (thing) thing->Observe();
                                                       })});
}

std::vector<Ref<IWaypointTarget>> LootRaidObjectivesHandler::Sources(const Ptr<ResourceData>& resource) const {
    std::vector<Ref<IWaypointTarget>> sources;
    for (const Ref<LootableController>& thing : _targets.Things) {
        // Null entries are passed over. Null is also what MissingResource gives when nothing is
        // missing, so ask for sources only while the task is open.
        if (thing && std::ranges::count(thing->GetData()->GetResources(), resource) > 0) sources.push_back(thing);
    }
    return sources;
}

void LootRaidObjectivesHandler::ShowBox() {
    EventHolder<LootableEvents::OnItemSearchById>::CallEvent({.ID = "stashBox"});
}

}  // namespace game
