#include "game/raids/ObstacleAttackSlotsHandler.h"

namespace game {

DEFINE_REFLECTION(ObstacleAttackSlotsHandler, NoBase, _slots)

size_t ObstacleAttackSlotsHandler::FindNearest(Vector3 point, bool isOccupied) const {
    size_t nearest = _slots.size();
    float least = std::numeric_limits<float>::max();
    for (size_t i = 0; i < _slots.size(); ++i) {
        if (!_slots[i] || _occupiedIndices.contains(i) != isOccupied) continue;
        const float distance = (_slots[i]->Position() - point).SqrLength();
        if (distance >= least) continue;
        least = distance;
        nearest = i;
    }
    return nearest;
}

std::optional<Vector3> ObstacleAttackSlotsHandler::Claim(Vector3 from) {
    const size_t nearest = FindNearest(from, false);
    if (nearest < _slots.size()) {
        _occupiedIndices.insert(nearest);
        return _slots[nearest]->Position();
    }
    std::vector<Vector3> shared;
    for (const Ref<Transform>& slot : _slots) {
        if (slot) shared.push_back(slot->Position());
    }
    if (shared.empty()) return {};
    return shared[static_cast<size_t>(Random::Shared().Range(0, static_cast<int>(shared.size())))];
}

void ObstacleAttackSlotsHandler::Release(Vector3 point) { _occupiedIndices.erase(FindNearest(point, true)); }

Vector3 ObstacleAttackPointResolver::ResolveFromCollider(const Ref<Collider>& collider, Vector3 from,
                                                         Vector3 fallback) {
    return collider ? collider->ClosestPoint(from) : fallback;
}

Vector3 ObstacleAttackPointResolver::ResolveFromColliders(const std::vector<Ref<Collider>>& colliders, Vector3 from,
                                                          Vector3 fallback) {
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
