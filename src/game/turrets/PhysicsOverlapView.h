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
    Ref<ITurretTarget> TargetOf(const Ref<Collider>& body) const;
    Ref<Collider> FindClosestBody();

    float _overlapDelay = 0.1f;  // seconds between two searches
    bool _isSearching = false;
    Ref<Collider> _body;  // of the context's target, once this search has found it
    float _nextSearchTime = 0;
    std::array<Ref<Collider>, 16> _buffer;
    EnemyColliderResolver* _colliderResolver = nullptr;
};

}  // namespace game
