/*
 * Finds the nearest free place around the hero and keeps the list of taken ones. Finding a place
 * doesn't take it: a caller has to reserve what it got before the next search, or two units get
 * the same place.
 */
#include "game/entities/squad/units/SquadUnitPointManager.h"

#include "engine/navigation/Navigation.h"

namespace game {

DEFINE_REFLECTION(SquadUnitPointManager, NoBase, _squadPoints, _dialoguePoint)

bool SquadUnitPointManager::IsFree(const Ref<Transform>& point) const {
    return point && std::ranges::find(_occupiedPoints, point) == _occupiedPoints.end();
}

Ref<Transform> SquadUnitPointManager::GetClosestSquadUnitPoint(Vector3 from) const {
    const Navigation* navigation = Navigation::Current();
    const bool hasGround = navigation && navigation->IsActive();
    if (hasGround) from = navigation->NearestWalkable(from).value_or(from);
    Ref<Transform> closest;
    float nearest = std::numeric_limits<float>::infinity();
    for (const Ref<Transform>& point : _squadPoints) {
        if (!IsFree(point)) continue;
        std::optional<Vector3> place = point->Position();
        // On active ground a point without a walkable place near it drops out; without ground the
        // raw positions are compared.
        if (hasGround) place = navigation->NearestWalkable(*place);
        if (!place || (*place - from).SqrLength() >= nearest) continue;
        nearest = (*place - from).SqrLength();
        closest = point;
    }
    return closest;
}

void SquadUnitPointManager::ReserveSquadPoint(const Ref<Transform>& point) {
    // Null and points already taken are ignored, so one release frees a point.
    if (IsFree(point)) _occupiedPoints.push_back(point);
}

void SquadUnitPointManager::ReleaseSquadPoint(const Ref<Transform>& point) { std::erase(_occupiedPoints, point); }

}  // namespace game
