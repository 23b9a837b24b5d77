#pragma once

#include "game/assets/ConfigRepository.h"
#include "game/entities/weapons/CombatStats.h"
#include "game/entities/weapons/WeaponController.h"
#include "game/entities/weapons/bullets/WeaponBulletModel.h"
#include "game/entities/weapons/shots/BulletSpawnPatterns.h"
#include "game/entities/weapons/shots/ShotResolvers.h"

// How guns shoot: an aim view sees whether somebody is in the line of fire, an attack view lets the bullets out.

namespace game {

class AimPoint;
class MultishotConfig;
class MultishotStatsResolver;

class BaseAimRangeWeaponView : public WeaponView {
public:
    void OnSubscribeEvents() override;
    DECLARE_REFLECTION(BaseAimRangeWeaponView, WeaponView)

protected:
    virtual LayerMask Targets() const = 0;

private:
    std::optional<Vector3> DetectTarget() const;
    Ref<AimPoint> _aimPoint;
};

class AimRangeWeaponView final : public BaseAimRangeWeaponView {
public:
    REFLECT_DERIVED(AimRangeWeaponView, BaseAimRangeWeaponView)

protected:
    LayerMask Targets() const override;
};

class EnemyAimRangeWeaponView final : public BaseAimRangeWeaponView {
public:
    REFLECT_DERIVED(EnemyAimRangeWeaponView, BaseAimRangeWeaponView)

protected:
    LayerMask Targets() const override;
};

/// Shoots, waits, and is ready again. A gun that was put away meanwhile comes back ready.
class BaseAttackRangeWeaponView : public WeaponView {
public:
    void Construct(BulletServices bulletServices) { this->bulletServices = std::move(bulletServices); }

    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override;
    REFLECT_DERIVED(BaseAttackRangeWeaponView, WeaponView)

protected:
    /// What it shoots with from now on.
    virtual void TakeGun(const WeaponData& gun) = 0;
    virtual void Fire(Vector3 target) = 0;
    /// Seconds.
    virtual float Pause() = 0;
    void Shoot(Vector3 place, Quaternion rotation, BulletShot shot) const;

    BulletServices bulletServices;
    Ref<AimPoint> firePoint;
    std::unique_ptr<IPushForceResolver> pushForceResolver;

private:
    void ResetFirePoint(const Ref<RangeWeaponSetupData>& setup);
    void Attack(Vector3 target);
    TimerHandle _pause;
};

/// The hero's guns and those of her crew. They aim at where the target will be.
class AttackRangeWeaponView final : public BaseAttackRangeWeaponView {
public:
    struct Services : Dependencies {
        CombatStats Stats;
        Optional<::game::PerksBonusProvider> PerksBonusProvider;
        Optional<ConfigRepository<::game::MultishotConfig>> MultishotConfig;
        Optional<::game::HapticController> HapticController;
    };
    AttackRangeWeaponView();
    ~AttackRangeWeaponView() override;
    void Construct(Services services) { _services = std::move(services); }

    REFLECT_DERIVED(AttackRangeWeaponView, BaseAttackRangeWeaponView)

protected:
    void TakeGun(const WeaponData& gun) override;
    void Fire(Vector3 target) override;
    float Pause() override;

private:
    Ref<BaseCharacterController> OwnerCharacter() const;
    Vector3 AimDirection() const;
    std::optional<Vector3> TargetAim() const;
    void SpawnBullet(const BulletFirePoint& point);
    Routine MultishotDelayedSpawn(BulletFirePoint point, int index);
    int BulletDamage(const CritResult& crit) const;

    Services _services;
    std::unique_ptr<IDamageResolver> _damageResolver;
    std::unique_ptr<IDelayResolver> _delayResolver;
    std::unique_ptr<ICritResolver> _critResolver;
    Ptr<const IBulletSpawnPattern> _bulletSpawnPattern;
    std::shared_ptr<IBulletDamageApplier> _damageApplier;        // of the hero's gun
    std::unique_ptr<MultishotStatsResolver> _multishotResolver;  // likewise
    std::vector<BulletFirePoint> _firePoints;                    // kept to be filled again
};

class EnemyAttackRangeWeaponView final : public BaseAttackRangeWeaponView {
public:
    REFLECT_DERIVED(EnemyAttackRangeWeaponView, BaseAttackRangeWeaponView)

protected:
    void TakeGun(const WeaponData& gun) override;
    void Fire(Vector3 target) override;
    float Pause() override { return Model->OverrideFireRate; }
};

}  // namespace game
