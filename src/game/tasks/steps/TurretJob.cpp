/*
 * Answers how far a turret task has come by asking the owners of its build spots anew at each
 * call, so no progress is stored here. One spot is picked as the current one, and the place, icon,
 * timer and hero's presence are taken from it. Follow only reports that something may have
 * changed; the listener then has to ask IsStarted, IsFinished or IsTaken again.
 */
#include "game/tasks/steps/TurretJob.h"

#include "game/interaction/BaseInteractionTrigger.h"
#include "game/messaging/IMessagingService.h"
#include "game/turrets/buildspots/GlobalTurretUpgradeController.h"
#include "game/turrets/buildspots/TurretBuildSpotEvents.h"

namespace game {

using enum TurretBuildSpotState;

TurretJob::TurretJob(std::vector<Spot> spots, int upgradeLevel, Ref<IMessagingService> messages)
    : _spots(std::move(spots)), _upgradeLevel(upgradeLevel), _messages(std::move(messages)) {}

/// What is under way there brings it as far as it must be.
bool TurretJob::IsUnderWay(const Spot& spot) const {
    // States that come after Built in the enum count as one upgrade more, so its order matters
    // here. With a goal of 2, a turret that has 1 upgrade and is getting the next gives 1 + 1 and
    // qualifies; one with none gives 0 + 1 and does not.
    const Ref<IBuildSpotProgressionOwner>& owner = spot.Owner;
    return owner && owner->HasActiveProgression() &&
           owner->UpgradeLevel() + (owner->CurrentState() > Built ? 1 : 0) >= _upgradeLevel;
}
const TurretJob::Spot& TurretJob::Current() const {
    // Work already begun wins over the order of the list, so that she is not led away from it.
    const auto begun = std::ranges::find_if(_spots, [this](const Spot& spot) { return IsUnderWay(spot); });
    if (begun != _spots.end()) return *begun;
    if (_upgradeLevel == 0) return _spots.front();
    // What is to be improved must stand there.
    const auto built = std::ranges::find_if(
        _spots, [](const Spot& spot) { return spot.Owner && spot.Owner->CurrentState() >= Built; });
    return built == _spots.end() ? _spots.front() : *built;
}

bool TurretJob::IsStarted() const { return IsTaken() || IsUnderWay(Current()); }
bool TurretJob::IsFinished() const {
    // This check also guards the next line: if the first spot has no owner the job counts as
    // taken, and otherwise whichever spot Current picks has one.
    if (IsTaken()) return true;
    const TurretBuildSpotState state = Current().Owner->CurrentState();
    return IsUnderWay(Current()) && (state == BuildReady || state == UpgradeReady);
}
bool TurretJob::IsTaken() const {
    // Only a missing owner at the first spot makes the job count as done; other spots without one
    // are passed over.
    return !_spots.front().Owner || std::ranges::any_of(_spots, [this](const Spot& spot) {
        return spot.Owner && spot.Owner->CurrentState() >= Built && spot.Owner->UpgradeLevel() >= _upgradeLevel;
    });
}

Ptr<Sprite> TurretJob::ChosenIcon() const {
    const Spot& spot = Current();
    return spot.Owner ? spot.Owner->ProgressionIcon() : nullptr;
}
std::string TurretJob::TimerId() const {
    const Spot& spot = Current();
    return spot.Owner ? spot.Owner->TimerId() : "";
}

void TurretJob::Follow(Subscriptions& subscriptions, const Delegate<void()>& onChanged) const {
    subscriptions.Hear<TurretBuildSpotEvents::OnTurretBuilt>(Bind([onChanged] { onChanged(); }));
    subscriptions.Hear<TurretBuildSpotEvents::OnTurretUpgraded>(Bind([onChanged] { onChanged(); }));
    subscriptions.Hear<OnUpgradeClaimed>(*_messages, Bind([onChanged] { onChanged(); }));
    // All spots are followed, since a start at another one can change which is current.
    for (const Spot& spot : _spots) {
        if (spot.Owner) subscriptions.Add(spot.Owner->OnProgressionStarted, Bind([onChanged] { onChanged(); }));
    }
}

void TurretJob::FollowHero(Subscriptions& subscriptions, const Delegate<void(bool)>& onPresence) const {
    // The spot is chosen once, at this call; the subscriptions stay with its trigger.
    const Spot& spot = Current();
    if (!spot.Owner) return;
    const Ref<BaseInteractionTrigger> trigger = spot.Owner->Trigger();
    subscriptions.Add(trigger->OnEnter, Bind([onPresence] { onPresence(true); }));
    subscriptions.Add(trigger->OnExit, Bind([onPresence] { onPresence(false); }));
    // Tells the listener at once where she is, as a hero who already stands inside causes no new
    // entry.
    onPresence(trigger->IsInside());
}

}  // namespace game
