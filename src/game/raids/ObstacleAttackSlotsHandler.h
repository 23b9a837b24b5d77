#pragma once

namespace game {

/// Places around a large thing from which it is attacked. Attackers share them only while there are too few.
class ObstacleAttackSlotsHandler {
public:
    bool HasFreeSlot() const;
    /// The nearest free place. When all are taken, the nearest of those with the fewest holders. None without places.
    std::optional<Vector3> Claim(Vector3 from);
    /// By one holder of that place.
    void Release(Vector3 point);
    void ReleaseAll() { _holders.clear(); }

    DECLARE_REFLECTION(ObstacleAttackSlotsHandler)

private:
    std::vector<Ref<Transform>> _slots;
    std::multiset<size_t> _holders;  // by the number of their place
};

/// For things without places: attackers go to the nearest point of the body.
struct ObstacleAttackPointResolver {
    static Vector3 ResolveFromCollider(const Ref<Collider>& collider, Vector3 from, Vector3 fallback);
    static Vector3 ResolveFromColliders(const std::vector<Ref<Collider>>& colliders, Vector3 from, Vector3 fallback);
};

}  // namespace game
