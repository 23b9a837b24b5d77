#include "game/tasks/steps/TurretJob.h"

#include "game/interaction/BaseInteractionTrigger.h"
#include "game/messaging/IMessagingService.h"
#include "game/turrets/buildspots/GlobalTurretUpgradeController.h"
#include "game/turrets/buildspots/TurretBuildSpotEvents.h"

namespace game {

using enum TurretBuildSpotState;

TurretJob::TurretJob(Ref<ISceneTaskObject> place, Ref<IBuildSpotProgressionOwner> spot, int upgradeLevel,
                     Ref<IMessagingService> messages, std::vector<Ref<IBuildSpotProgressionOwner>> others)
    : _place(std::move(place)),
      _spot(std::move(spot)),
      _upgradeLevel(upgradeLevel),
      _messages(std::move(messages)),
      _others(std::move(others)) {}

/// What is under way brings it as far as it must be.
bool TurretJob::IsLast() const {
    return _spot->HasActiveProgression() &&
           _spot->UpgradeLevel() + (_spot->CurrentState() > Built ? 1 : 0) >= _upgradeLevel;
}
bool TurretJob::IsStarted() const { return IsTaken() || IsLast(); }
bool TurretJob::IsFinished() const {
    if (IsTaken()) return true;
    const TurretBuildSpotState state = _spot->CurrentState();
    return IsLast() && (state == BuildReady || state == UpgradeReady);
}
bool TurretJob::IsTaken() const {
    const auto isBuilt = [this](const Ref<IBuildSpotProgressionOwner>& spot) {
        return spot->CurrentState() >= Built && spot->UpgradeLevel() >= _upgradeLevel;
    };
    return !_spot || isBuilt(_spot) || std::ranges::any_of(_others, isBuilt);
}

Ptr<Sprite> TurretJob::ChosenIcon() const { return _spot ? _spot->ProgressionIcon() : nullptr; }
std::string TurretJob::TimerId() const { return _spot ? _spot->TimerId() : ""; }

void TurretJob::Follow(Subscriptions& subscriptions, const Delegate<void()>& onChanged) const {
    subscriptions.Hear<TurretBuildSpotEvents::OnTurretBuilt>(Bind([onChanged] { onChanged(); }));
    subscriptions.Hear<TurretBuildSpotEvents::OnTurretUpgraded>(Bind([onChanged] { onChanged(); }));
    subscriptions.Hear<OnUpgradeClaimed>(*_messages, Bind([onChanged] { onChanged(); }));
}

void TurretJob::FollowHero(Subscriptions& subscriptions, const Delegate<void(bool)>& onPresence) const {
    if (!_spot) return;
    const Ref<BaseInteractionTrigger> trigger = _spot->Trigger();
    subscriptions.Add(trigger->OnEnter, Bind([onPresence] { onPresence(true); }));
    subscriptions.Add(trigger->OnExit, Bind([onPresence] { onPresence(false); }));
    onPresence(trigger->IsInside());
}

}  // namespace game
