/*
 * Hands out places around a thing and takes them back, with one multiset entry for each claim.
 * Callers know only positions, so Release finds the place again by distance. The resolver below
 * serves things without places.
 */
#include "game/raids/ObstacleAttackSlotsHandler.h"

namespace game {

DEFINE_REFLECTION(ObstacleAttackSlotsHandler, NoBase, _slots)

bool ObstacleAttackSlotsHandler::HasFreeSlot() const {
    for (size_t i = 0; i < _slots.size(); ++i) {
        if (_slots[i] && !_holders.contains(i)) return true;
    }
    return false;
}

std::optional<Vector3> ObstacleAttackSlotsHandler::Claim(Vector3 from) {
    std::optional<size_t> best;
    std::pair<size_t, float> least;  // holders, then the way
    for (size_t i = 0; i < _slots.size(); ++i) {
        if (!_slots[i]) continue;
        // Pairs compare holders first, then squared distance: a free place 10 away (0, 100) beats
        // a taken one 1 away (1, 1).
        const std::pair each{_holders.count(i), (_slots[i]->Position() - from).SqrLength()};
        if (best && each >= least) continue;
        best = i;
        least = each;
    }
    if (!best) return {};
    _holders.insert(*best);
    return _slots[*best]->Position();
}

void ObstacleAttackSlotsHandler::Release(Vector3 point) {
    const auto way = [&](size_t place) {
        // A place whose transform is gone comes last, but its holder can still be removed.
        return _slots[place] ? (_slots[place]->Position() - point).SqrLength() : std::numeric_limits<float>::max();
    };
    // Looks only among held places, so a free one nearer to the point doesn't matter.
    const auto holder = std::ranges::min_element(_holders, {}, way);
    // By iterator, which removes one holder; erasing by value would remove all who share the
    // place.
    if (holder != _holders.end()) _holders.erase(holder);
}

Vector3 ObstacleAttackPointResolver::ResolveFromCollider(const Ref<Collider>& collider, Vector3 from,
                                                         Vector3 fallback) {
    return collider ? collider->ClosestPoint(from) : fallback;
}

Vector3 ObstacleAttackPointResolver::ResolveFromColliders(const std::vector<Ref<Collider>>& colliders, Vector3 from,
                                                          Vector3 fallback) {
    // Stays the answer if the list is empty or holds only null colliders.
    Vector3 nearest = fallback;
    float least = std::numeric_limits<float>::max();
    for (const Ref<Collider>& collider : colliders) {
        if (!collider) continue;
        const Vector3 point = collider->ClosestPoint(from);
        const float distance = (point - from).SqrLength();
        if (distance >= least) continue;
        least = distance;
        nearest = point;
    }
    return nearest;
}

}  // namespace game
