#include "game/tasks/steps/TurretJob.h"

#include "game/base/loot/BaseInteractionTrigger.h"
#include "game/core/Subscriptions.h"
#include "game/messaging/IMessagingService.h"
#include "game/raids/towerdefense/TurretBuildSpotEvents.h"
#include "game/tasks/objects/TurretTaskObjects.h"

namespace game {

using enum TurretBuildSpotState;

namespace {

void FollowTrigger(const Ref<BaseInteractionTrigger>& trigger, Subscriptions& subscriptions,
                   const Delegate<void(bool)>& onPresence) {
    subscriptions.Add(trigger->OnEnter, Bind([onPresence] { onPresence(true); }));
    subscriptions.Add(trigger->OnExit, Bind([onPresence] { onPresence(false); }));
    onPresence(trigger->IsInside());
}

}  // namespace

// One turret

/// What is under way brings the turret as far as it must be.
bool TurretJob::IsLast() const {
    const TurretBuildSpotController& spot = *_spot->Spot();
    return spot.HasActiveProgression() && spot.UpgradeLevel() + (spot.CurrentState() > Built ? 1 : 0) >= _upgradeLevel;
}
bool TurretJob::IsStarted() const { return IsTaken() || IsLast(); }
bool TurretJob::IsFinished() const {
    if (IsTaken()) return true;
    const TurretBuildSpotState state = _spot->Spot()->CurrentState();
    return IsLast() && (state == BuildReady || state == UpgradeReady);
}
bool TurretJob::IsTaken() const {
    return !_spot || (_spot->Spot()->CurrentState() >= Built && _spot->Spot()->UpgradeLevel() >= _upgradeLevel);
}

std::string TurretJob::TimerId() const { return _spot ? _spot->Spot()->TimerId() : ""; }
Ref<ISceneTaskObject> TurretJob::Place() const { return _spot; }

void TurretJob::Follow(Subscriptions& subscriptions, const Delegate<void()>& onChanged) const {
    subscriptions.Hear<TurretBuildSpotEvents::OnTurretBuilt>(Bind([onChanged](const auto&) { onChanged(); }));
    subscriptions.Hear<TurretBuildSpotEvents::OnTurretUpgraded>(Bind([onChanged](const auto&) { onChanged(); }));
}

void TurretJob::FollowHero(Subscriptions& subscriptions, const Delegate<void(bool)>& onPresence) const {
    if (_spot) FollowTrigger(_spot->Spot()->Trigger(), subscriptions, onPresence);
}

// All of a kind

bool GlobalTurretJob::IsLast() const { return _stand->Stand()->UpgradeLevel() + 1 >= _upgradeLevel; }
bool GlobalTurretJob::IsStarted() const { return IsTaken() || (IsLast() && _stand->Stand()->HasActiveProgression()); }
bool GlobalTurretJob::IsFinished() const {
    return IsTaken() || (IsLast() && _stand->Stand()->CurrentState() == UpgradeReady);
}
bool GlobalTurretJob::IsTaken() const { return !_stand || _stand->Stand()->UpgradeLevel() >= _upgradeLevel; }

std::string GlobalTurretJob::TimerId() const { return _stand ? GlobalTurretUpgradeTimerId(_stand->ID()) : ""; }
Ref<ISceneTaskObject> GlobalTurretJob::Place() const { return _stand; }

void GlobalTurretJob::Follow(Subscriptions& subscriptions, const Delegate<void()>& onChanged) const {
    subscriptions.Hear<OnUpgradeClaimed>(*_messages, Bind([onChanged](const auto&) { onChanged(); }));
}
void GlobalTurretJob::FollowHero(Subscriptions& subscriptions, const Delegate<void(bool)>& onPresence) const {
    if (_stand) FollowTrigger(_stand->Stand()->Trigger(), subscriptions, onPresence);
}

}  // namespace game
