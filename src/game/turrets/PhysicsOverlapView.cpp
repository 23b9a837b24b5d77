/*
 * Keeps a turret's target up to date with sphere queries. Each Tick first drops a held body whose
 * target died, was switched off or left reach, then searches again if nothing is held and the
 * delay has passed. Tick sets and clears _body and Model->Target together, while SetSearching
 * clears the body alone.
 */
#include "game/turrets/PhysicsOverlapView.h"

#include "engine/physics/Physics.h"
#include "game/entities/enemies/EnemyColliderResolver.h"
#include "game/turrets/TurretConfig.h"

namespace game {

DEFINE_REFLECTION(PhysicsOverlapView, NoBase, _overlapDelay)
REGISTER_TYPE(PhysicsOverlapView);

Vector3 PhysicsOverlapView::Origin() const { return Owner().Transform().Position() + Model->Config->Overlap.Offset; }

// Makes the next Tick search at once, as the search time is set to now. Model->Target stays until
// that search replaces it.
void PhysicsOverlapView::SetSearching(bool isSearching) {
    _isSearching = isSearching;
    _body = {};
    _nextSearchTime = Clock::Time();
}

void PhysicsOverlapView::Tick() {
    if (!_isSearching) return;
    if (_body && !(Model->HasTarget() && IsInReach(*Model->Target))) {
        _body = {};
        Model->Target = {};
    }
    if (_body || Clock::Time() < _nextSearchTime) return;
    _nextSearchTime = Clock::Time() + std::max(_overlapDelay, 0.01f);
    // Also when nobody was found: a target of an earlier search may have left meanwhile.
    _body = FindClosestBody();
    Model->Target = TargetOf(_body);
}

bool PhysicsOverlapView::IsInReach(const ITurretTarget& target) const {
    if (!target.GetTransform()->Owner().IsActive()) return false;
    const float range = Model->AttackRange();
    // Measured to the nearest point of the collider, so a big body counts as in reach while its
    // edge is. Squares are compared: a range of 8 allows up to 64.
    return (_body->ClosestPoint(Origin()) - Origin()).SqrLength() <= range * range;
}

Ref<ITurretTarget> PhysicsOverlapView::TargetOf(const Ref<Collider>& body) const {
    return Cast<ITurretTarget>(_colliderResolver->TryResolve(body));
}

Ref<Collider> PhysicsOverlapView::FindClosestBody() {
    const TurretOverlapConfig& config = Model->Config->Overlap;
    const int count = Physics::Current()->OverlapSphere(Origin(), Model->AttackRange(), config.TargetLayer, _buffer);
    Ref<Collider> nearest;
    float least = std::numeric_limits<float>::max();
    for (const Ref<Collider>& collider : std::span(_buffer).first(static_cast<size_t>(count))) {
        const Ref<ITurretTarget> enemy = TargetOf(collider);
        if (!enemy) continue;
        const float distance = (enemy->GetPosition() - Origin()).SqrLength();
        // With a BlindZone of 2, whoever is closer than a squared 4 is passed over. On a tie the
        // earlier one stays.
        if (distance < config.BlindZone * config.BlindZone || distance >= least) continue;
        nearest = collider;
        least = distance;
    }
    return nearest;
}

}  // namespace game
