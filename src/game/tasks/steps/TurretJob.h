#pragma once

#include "game/tasks/steps/StationJob.h"

namespace game {

class TurretBuildSpotTaskObject;

/// A turret on a build spot, with at least so many upgrades. Without the spot it counts as done.
class TurretJob final : public StationJob {
public:
    TurretJob(Ref<TurretBuildSpotTaskObject> spot, int upgradeLevel)
        : _spot(std::move(spot)), _upgradeLevel(upgradeLevel) {}
    bool IsStarted() const override;
    bool IsFinished() const override;
    bool IsTaken() const override;
    std::string TimerId() const override;
    Ref<ISceneTaskObject> Place() const override;
    void Follow(Subscriptions& subscriptions, const Delegate<void()>& onChanged) const override;
    void FollowHero(Subscriptions& subscriptions, const Delegate<void(bool)>& onPresence) const override;

private:
    bool IsLast() const;

    Ref<TurretBuildSpotTaskObject> _spot;
    int _upgradeLevel;
};

}  // namespace game
