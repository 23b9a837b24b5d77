/*
 * Gives an unmoving enemy its health, its slots for attackers and its place in the lookups through
 * which others find it. Activate registers it there, ApplyDamage wears it down, and the deadly hit
 * runs the steps of its death, which end in HandleDead taking the registrations back. The outpost
 * adds a camera shake to that and passes a target on to the other enemies.
 */
#include "game/entities/enemies/StaticEnemyBase.h"

#include "game/audio/SoundHandler.h"
#include "game/economy/stats/StatsController.h"
#include "game/entities/character/CameraEvents.h"
#include "game/entities/enemies/AimTargetPoint.h"
#include "game/entities/enemies/EnemyColliderResolver.h"
#include "game/entities/enemies/IEnemyRegistry.h"
#include "game/entities/weapons/DamageTextController.h"

namespace game {

DEFINE_REFLECTION(StaticEnemyBase, NoBase, _statsController, _hpHandler, _slotsHandler, _aimTargetPoint, _bodyCollider,
                  _hitEffectPoint)
REGISTER_TYPE(TowerDefenseOutpost);

void StaticEnemyBase::FillUnset() {
    if (!_statsController) _statsController = Owner().Get<StatsController>();
    if (!_bodyCollider) _bodyCollider = Owner().Get<Collider>();
    if (!_aimTargetPoint) _aimTargetPoint = Owner().GetBelow<AimTargetPoint>(Inactive::Include);
}

void StaticEnemyBase::OnWake() {
    // With none set or found, the object gets an aim point of its own, so that GetTargetPoint has
    // one to give.
    if (!_aimTargetPoint) _aimTargetPoint = Owner().Add<AimTargetPoint>();
    _hpHandler.Init(*_statsController, _services.DamageTexts, _services.Sounds);
}

void StaticEnemyBase::OnDestroy() {
    UnregisterCollider();
    _services.Registry->Unregister(this);
    _hpHandler.Dispose();
}

void StaticEnemyBase::Activate() {
    _isActivated = true;
    RegisterCollider();
    _services.Registry->Register(this, EnemyRegistrationScope::Scene);
}

void StaticEnemyBase::RegisterCollider() { _services.ColliderResolver->Register(this, _bodyCollider); }
void StaticEnemyBase::UnregisterCollider() { _services.ColliderResolver->Unregister(_bodyCollider); }

bool StaticEnemyBase::IsActivated() const { return _isActivated && !IsDead() && Owner().IsActive(); }

Vector3 StaticEnemyBase::GetPosition() const { return Owner().Transform().Position(); }
Ref<Transform> StaticEnemyBase::GetTransform() const { return Ref<Transform>(Owner().Transform()); }
Vector3 StaticEnemyBase::GetAimPosition() const {
    return _aimTargetPoint ? _aimTargetPoint->GetTransform()->Position() : GetPosition();
}

Vector3 StaticEnemyBase::ClaimAttackPoint(Vector3 from) {
    const std::optional<Vector3> slot = _slotsHandler.Claim(from);
    // When no slot can be claimed, the attacker still gets a point, worked out from the body
    // collider.
    return slot ? *slot : ObstacleAttackPointResolver::ResolveFromCollider(_bodyCollider, from, GetPosition());
}

void StaticEnemyBase::ApplyDamage(const DamageInfo& info) {
    // This also keeps death from running twice: hits after the deadly one end here.
    if (!_isActivated || IsDead()) return;
    _hpHandler.ApplyDamage(info.Damage);
    OnDamageReceived();
    if (!IsDead()) return;
    // The order counts: listeners hear of the death while the enemy is still registered, and
    // HandleDead comes last because it unregisters it and raises OnDespawned.
    _slotsHandler.ReleaseAll();
    OnDeactivateAsWaypointTarget(*this);
    OnEnemyKilled(this);
    OnDead();
    HandleDead();
}

void StaticEnemyBase::HandleDead() {
    UnregisterCollider();
    _services.Registry->Unregister(this);
    OnDespawned(this);
}

void TowerDefenseOutpost::TrySetTarget(const Ref<IDamageable>& target) {
    for (const Ref<IEnemyDamageable>& enemy : Registry().Enemies()) {
        // Outposts are left out because this one is in the list as well and would otherwise call
        // itself without end.
        if (!Cast<TowerDefenseOutpost>(enemy)) enemy->TrySetTarget(target);
    }
}

void TowerDefenseOutpost::HandleDead() {
    StaticEnemyBase::HandleDead();
    EventHolder<CameraEvents::OnShakeAsked>::CallEvent({ShakeType::ExtremeShake});
}

}  // namespace game
