#pragma once

#include "game/entities/enemies/IEnemyDamageable.h"
#include "game/entities/weapons/IObstacle.h"
#include "game/entities/weapons/ITurretTarget.h"
#include "game/raids/ObstacleAttackSlotsHandler.h"
#include "game/raids/ObstacleHpHandler.h"

namespace game {

class IEnemyRegistry;

/// An enemy that stands still until it breaks: an egg, an outpost. All who fight enemies find and hurt it like any
/// other, from its activation on. What becomes of the broken one is its owner's matter.
class StaticEnemyBase : public Component, public IEnemyDamageable, public IObstacle, public ITurretTarget {
public:
    struct Services : Dependencies {
        Ref<EnemyColliderResolver> ColliderResolver;
        Ref<IEnemyRegistry> Registry;
        Optional<DamageTextController> DamageTexts;
        Optional<SoundHandler> Sounds;
    };
    void Construct(Services services) { _services = std::move(services); }

    /// Until then nobody finds it and nothing hurts it.
    void Activate();
    /// 0..1
    float HpRatio() const { return _hpHandler.HpRatio(); }

    // IDamageable
    bool IsDead() const override { return _hpHandler.IsDead(); }
    Vector3 GetPosition() const override;
    Ref<Transform> GetTransform() const override;
    void ApplyDamage(const DamageInfo& info) override;
    void SimpleScale(float) override {}

    // IObstacle
    bool IsFreePlaceExist() const override { return IsActivated() && _slotsHandler.HasFreeSlot(); }
    Vector3 ClaimAttackPoint(Vector3 from) override;
    void ReleaseAttackPoint(Vector3 point) override { _slotsHandler.Release(point); }

    // IEnemyDamageable
    Ptr<IEnemyData> Data() const override { return nullptr; }
    bool IsAvailable() const override { return IsActivated(); }
    bool IsActivated() const override;
    bool IsDamageBlocked() const override { return false; }
    Ref<AimTargetPoint> GetTargetPoint() const override { return _aimTargetPoint; }
    Vector3 GetAimPosition() const override;
    Vector3 GetAimVelocity() const override { return {}; }
    Ref<Transform> GetHitEffectPoint() const override { return _hitEffectPoint ? _hitEffectPoint : GetTransform(); }
    // It neither moves nor thinks.
    void SetOverlapActivated(bool) override {}
    void Push(Vector3) override {}
    void SimplePush(Vector3) override {}
    void StartEffect(EffectFX, const EffectContext&) override {}
    void StopEffect(EffectFX) override {}
    void SetAsTarget() override {}
    void Noticed() override {}
    void LostAsTarget() override {}
    void TrySetTarget(const Ref<IDamageable>&) override {}
    void AttackRelease() override {}

    void OnWake() override;
    void OnDestroy() override;
    void FillUnset() override;
    DECLARE_REFLECTION(StaticEnemyBase)

protected:
    /// After all were told.
    virtual void HandleDead();
    void RegisterCollider();
    void UnregisterCollider();
    const Ref<Collider>& BodyCollider() const { return _bodyCollider; }
    const IEnemyRegistry& Registry() const { return *_services.Registry; }

private:
    Ref<StatsController> _statsController;
    ObstacleHpHandler _hpHandler;
    ObstacleAttackSlotsHandler _slotsHandler;
    Ref<AimTargetPoint> _aimTargetPoint;
    Ref<Collider> _bodyCollider;
    Ref<Transform> _hitEffectPoint;
    Services _services;
    bool _isActivated = false;
};

/// Where the enemies of a defense raid come from, and what ends it.
class TowerDefenseOutpost final : public StaticEnemyBase {
public:
    /// All who are out come for whoever hurts it, however far away they stand.
    void TrySetTarget(const Ref<IDamageable>& target) override;
    REFLECT_DERIVED(TowerDefenseOutpost, StaticEnemyBase)

protected:
    void HandleDead() override;
};

}  // namespace game
