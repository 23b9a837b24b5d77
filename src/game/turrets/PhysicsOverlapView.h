#pragma once

#include "game/turrets/TurretViews.h"

namespace game {

/// Takes the nearest enemy in reach, and stays with it until it falls or leaves.
class PhysicsOverlapView final : public TurretOverlapView {
public:
    void Construct(EnemyColliderResolver& colliderResolver) { _colliderResolver = &colliderResolver; }

    void SetSearching(bool isSearching) override;
    void Tick() override;
    DECLARE_REFLECTION(PhysicsOverlapView)

private:
    Vector3 Origin() const;
    bool IsInReach(const ITurretTarget& target) const;
    Ref<ITurretTarget> FindClosestTarget();

    float _overlapDelay = 0.1f;  // seconds between two searches
    bool _isSearching = false;
    bool _isFound = false;  // the context's target was found in this search
    Ref<Collider> _body;    // of the last one that was found
    float _nextSearchTime = 0;
    std::array<Ref<Collider>, 16> _buffer;
    EnemyColliderResolver* _colliderResolver = nullptr;
};

}  // namespace game
