#pragma once

#include "game/loot/IWaypointTarget.h"

namespace game {

class IWaypointArbiter;

/// Leads her from one goal of a raid to the next, always to the nearest that is left, and to the ship in the end. A
/// trail that she asks for takes the place of this one until it is over.
class RaidWaypointsHandler final : public Object {
public:
    RaidWaypointsHandler(IWaypointArbiter& trail, Ref<PlayerCharacterController> player)
        : _trail(trail), _player(std::move(player)) {}

    void Start(std::vector<Ref<IWaypointTarget>> targets, Ref<IWaypointTarget> lastTarget);
    void Stop() { Start({}, {}); }
    /// The nearest of these that can be reached now; none if there is none.
    Ref<IWaypointTarget> Nearest(const std::vector<Ref<IWaypointTarget>>& targets) const;

private:
    void TurnToNearest();

    IWaypointArbiter& _trail;
    Ref<PlayerCharacterController> _player;
    std::vector<Ref<IWaypointTarget>> _targets;
    Ref<IWaypointTarget> _lastTarget;
    Subscriptions _following;
};

}  // namespace game
