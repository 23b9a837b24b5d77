#pragma once

#include "game/tasks/steps/StationJob.h"

namespace game {

class IBuildSpotProgressionOwner;

/// A turret on a build spot, or a whole kind at its stand, with at least so many upgrades. Without the spot it counts
/// as done, and also once one stands on any of the `others`.
class TurretJob final : public StationJob {
public:
    TurretJob(Ref<ISceneTaskObject> place, Ref<IBuildSpotProgressionOwner> spot, int upgradeLevel,
              Ref<IMessagingService> messages, std::vector<Ref<IBuildSpotProgressionOwner>> others = {});
    bool IsStarted() const override;
    bool IsFinished() const override;
    bool IsTaken() const override;
    Ptr<Sprite> ChosenIcon() const override;
    std::string TimerId() const override;
    Ref<ISceneTaskObject> Place() const override { return _place; }
    void Follow(Subscriptions& subscriptions, const Delegate<void()>& onChanged) const override;
    void FollowHero(Subscriptions& subscriptions, const Delegate<void(bool)>& onPresence) const override;

private:
    bool IsLast() const;

    Ref<ISceneTaskObject> _place;
    Ref<IBuildSpotProgressionOwner> _spot;
    int _upgradeLevel;
    Ref<IMessagingService> _messages;
    std::vector<Ref<IBuildSpotProgressionOwner>> _others;
};

}  // namespace game
