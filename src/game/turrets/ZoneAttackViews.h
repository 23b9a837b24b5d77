#pragma once

#include "game/entities/enemies/IEnemyDamageable.h"
#include "game/turrets/TurretViews.h"

namespace game {

/// Beside a trigger collider: tells which enemies come and go.
class ContinuousDamageZoneTrigger final : public Component {
public:
    void Construct(EnemyColliderResolver& colliderResolver) { _colliderResolver = colliderResolver; }

    Event<const Ref<IEnemyDamageable>&> OnEnter;
    Event<const Ref<IEnemyDamageable>&> OnExit;

    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    REFLECT(ContinuousDamageZoneTrigger)

private:
    Ref<EnemyColliderResolver> _colliderResolver;
};

/// Hurts everybody inside a volume, for as long as the turret attacks.
class ZoneTurretAttackView : public TurretAttackView {
public:
    void ExecuteAttack() override;
    void OnSubscribeEvents() override;
    /// Lets go of everybody.
    void OnUnsubscribeEvents() override { SetActive(false); }
    DECLARE_REFLECTION(ZoneTurretAttackView)

protected:
    virtual void HandleEnemyEntered(IEnemyDamageable&) {}
    /// It went, or the attack is over. Not for the dead.
    virtual void HandleEnemyLeft(IEnemyDamageable&) {}
    virtual void HandleEnemyHit(IEnemyDamageable&) {}
    /// Called also when nothing changes.
    virtual void SetActive(bool isActive);

private:
    void Enter(const Ref<IEnemyDamageable>& enemy);
    void Leave(const Ref<IEnemyDamageable>& enemy);
    void LeaveAll();
    void FitToRange();

    Ref<ContinuousDamageZoneTrigger> _damageZoneTrigger;
    Optional<SphereCollider> _damageZoneCollider;  // as wide as the turret reaches; none for a shape that lies ahead
    Optional<ParticleSystem> _attackParticle;
    std::vector<Ref<IEnemyDamageable>> _inZoneEnemies;
};

/// Shocks: arcs jump to everybody around.
class RadialTurretAttackView final : public ZoneTurretAttackView {
public:
    DECLARE_REFLECTION(RadialTurretAttackView, ZoneTurretAttackView)

protected:
    void HandleEnemyHit(IEnemyDamageable& enemy) override;

private:
    Ref<ParticleSystem> _hitParticle;
};

/// Tar: whoever stands in it is slow.
class ZoneSlowTurretAttackView final : public ZoneTurretAttackView {
public:
    REFLECT_DERIVED(ZoneSlowTurretAttackView, ZoneTurretAttackView)

protected:
    void HandleEnemyEntered(IEnemyDamageable& enemy) override;
    void HandleEnemyLeft(IEnemyDamageable& enemy) override;
    void HandleEnemyHit(IEnemyDamageable& enemy) override;
};

/// Fire: whoever gets out of it burns on.
class FlameTurretAttackView final : public ZoneTurretAttackView {
public:
    DECLARE_REFLECTION(FlameTurretAttackView, ZoneTurretAttackView)

protected:
    void HandleEnemyEntered(IEnemyDamageable& enemy) override;
    void HandleEnemyLeft(IEnemyDamageable& enemy) override;

private:
    float _burnDuration = 2;
};

}  // namespace game
