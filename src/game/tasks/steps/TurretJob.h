#pragma once

#include "game/tasks/steps/StationJob.h"

namespace game {

class IBuildSpotProgressionOwner;

/// A turret on a build spot, or a whole kind at its stand, with at least so many upgrades. Without a spot it counts as
/// done.
class TurretJob final : public StationJob {
public:
    struct Spot {
        Ref<ISceneTaskObject> Place;
        Ref<IBuildSpotProgressionOwner> Owner;
    };

    /// Any of the spots will do. She is led to where she has begun, or to what can be improved, else to the first one.
    TurretJob(std::vector<Spot> spots, int upgradeLevel, Ref<IMessagingService> messages);
    bool IsStarted() const override;
    bool IsFinished() const override;
    bool IsTaken() const override;
    Ptr<Sprite> ChosenIcon() const override;
    std::string TimerId() const override;
    Ref<ISceneTaskObject> Place() const override { return Current().Place; }
    void Follow(Subscriptions& subscriptions, const Delegate<void()>& onChanged) const override;
    void FollowHero(Subscriptions& subscriptions, const Delegate<void(bool)>& onPresence) const override;

private:
    bool IsUnderWay(const Spot& spot) const;
    const Spot& Current() const;

    std::vector<Spot> _spots;  // never empty
    int _upgradeLevel;
    Ref<IMessagingService> _messages;
};

}  // namespace game
