/*
 * Claims the trail for the nearest available target, or else for the last one, and chooses anew
 * only at Start and when the followed target reports its deactivation, not as she walks.
 */
#include "game/raids/loot/RaidWaypointsHandler.h"

#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/guidance/IWaypointArbiter.h"

namespace game {

void RaidWaypointsHandler::Start(std::vector<Ref<IWaypointTarget>> targets, Ref<IWaypointTarget> lastTarget) {
    _targets = std::move(targets);
    _lastTarget = std::move(lastTarget);
    TurnToNearest();
}

Ref<IWaypointTarget> RaidWaypointsHandler::Nearest(const std::vector<Ref<IWaypointTarget>>& targets) const {
    Ref<IWaypointTarget> nearest;
    float least = INFINITY;
    for (const Ref<IWaypointTarget>& target : targets) {
        if (!target || !target->IsAvailable()) continue;
        const float distance = Distance(target->GetTransform()->Position(), _player->GetPosition());
        // On equal distances the earlier one stays.
        if (distance < least) std::tie(nearest, least) = std::tuple(target, distance);
    }
    return nearest;
}

void RaidWaypointsHandler::TurnToNearest() {
    // Drops the former goal first, so that only the one followed now can call this again.
    _following.Clear();
    const Ref<IWaypointTarget> nearest = Nearest(_targets);
    const Ref<IWaypointTarget> next = nearest ? nearest : _lastTarget;
    // Stop ends up here too: with nothing left to lead to, the claim is given back.
    if (!next || !next->IsAvailable()) return _trail.Release(WaypointClaimPriority::AutoTaskObject);
    _trail.Claim(WaypointClaimPriority::AutoTaskObject, next->GetTransform());
    _following.Add(next->OnDeactivateAsWaypointTarget, Bind(this, [this] { TurnToNearest(); }));
}

}  // namespace game
