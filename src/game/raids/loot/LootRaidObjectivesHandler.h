#pragma once

#include "game/loot/IWaypointTarget.h"

namespace game {

class ILevelSM;
class LootRaidProgressHandler;
class RaidTimerHelper;
class RaidWaypointsHandler;

/// What stands on the ground of a loot raid for her.
struct LootRaidTargets {
    std::vector<Ref<LootableController>> Things;
    std::vector<Ref<IEnemyDamageable>> Enemies;
    Ref<IWaypointTarget> StashBox;
    Ref<IWaypointTarget> Ship;
};

/// What she is to do in a loot raid: gather enough, or beat all enemies, and open the box. The raid is won in the
/// moment in which that is done: the clock stands, and neither a fall nor the time ends it any more.
class LootRaidObjectivesHandler final : public Object {
public:
    struct Services : Dependencies {
        Ref<LootRaidProgressHandler> Progress;
        Ref<RaidWaypointsHandler> Waypoints;
        Ref<RaidTimerHelper> Clock;
        Ref<ILevelSM> Level;
        Ref<IMessagingService> Messages;
    };
    explicit LootRaidObjectivesHandler(Services services) : _services(std::move(services)) {}

    /// The ground is ready. The time runs as soon as she sees it.
    void AddTargets(LootRaidTargets targets);

    int EnemiesTotal() const { return static_cast<int>(_targets.Enemies.size()); }
    int EnemiesLeft() const { return _enemiesLeft; }
    bool IsBoxOpen() const { return _isBoxOpen; }
    /// These have changed. Nothing is known before the first time.
    Event<> OnChanged;

    /// The camera goes to the nearest of what is missing. False when nothing is.
    bool ShowTarget();
    void ShowTask();
    void ShowBox();

private:
    void Begin();
    void HandleKill();
    void HandleBoxOpened();
    bool IsTaskDone() const;
    /// The first that she has too little of, when she is to gather.
    Ptr<ResourceData> MissingResource() const;
    std::vector<Ref<IWaypointTarget>> Sources(const Ptr<ResourceData>& resource) const;
    void TryComplete();
    void LeadToBox();

    Services _services;
    LootRaidTargets _targets;
    int _enemiesLeft = 0;
    bool _isBoxOpen = false;
    bool _isLedToBox = false;
    bool _hasFallen = false;
    Subscriptions _subscriptions;
};

}  // namespace game
