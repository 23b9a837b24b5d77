#pragma once

#include "game/tasks/steps/StationJob.h"

namespace game {

class GlobalTurretUpgradeTaskObject;
class IMessagingService;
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

/// So many upgrades for a whole kind. Without its stand it counts as done.
class GlobalTurretJob final : public StationJob {
public:
    GlobalTurretJob(Ref<GlobalTurretUpgradeTaskObject> stand, int upgradeLevel, Ref<IMessagingService> messages)
        : _stand(std::move(stand)), _upgradeLevel(upgradeLevel), _messages(std::move(messages)) {}
    bool IsStarted() const override;
    bool IsFinished() const override;
    bool IsTaken() const override;
    std::string TimerId() const override;
    Ref<ISceneTaskObject> Place() const override;
    void Follow(Subscriptions& subscriptions, const Delegate<void()>& onChanged) const override;
    void FollowHero(Subscriptions& subscriptions, const Delegate<void(bool)>& onPresence) const override;

private:
    bool IsLast() const;

    Ref<GlobalTurretUpgradeTaskObject> _stand;
    int _upgradeLevel;
    Ref<IMessagingService> _messages;
};

}  // namespace game
