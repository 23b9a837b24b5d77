#pragma once

namespace game {

/// Places around a large thing from which it is attacked, each held by at most one attacker.
class ObstacleAttackSlotsHandler {
public:
    bool HasFreeSlot() const { return _occupiedIndices.size() < _slots.size(); }
    /// The nearest free place, which is then taken. When all are, any of them, to be shared. None without places.
    std::optional<Vector3> Claim(Vector3 from);
    /// Frees the taken place that is nearest.
    void Release(Vector3 point);
    void ReleaseAll() { _occupiedIndices.clear(); }

    DECLARE_REFLECTION(ObstacleAttackSlotsHandler)

private:
    /// Of those that are taken, or of those that aren't. None: the number of places.
    size_t FindNearest(Vector3 point, bool isOccupied) const;

    std::vector<Ref<Transform>> _slots;
    std::set<size_t> _occupiedIndices;
};

/// For things without places: attackers go to the nearest point of the body.
struct ObstacleAttackPointResolver {
    static Vector3 ResolveFromCollider(const Ref<Collider>& collider, Vector3 from, Vector3 fallback);
    static Vector3 ResolveFromColliders(const std::vector<Ref<Collider>>& colliders, Vector3 from, Vector3 fallback);
};

}  // namespace game
