#pragma once

#include "game/entities/weapons/bullets/BulletTriggers.h"
#include "game/entities/weapons/bullets/WeaponBulletModel.h"

// What a bullet does: it flies, touches, and shows that. Its template has one of each kind.

namespace game {

/// Moves the whole bullet, with the fixed steps.
class MotionBulletView final : public WeaponBulletView {
public:
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override { _motionTween.Kill(); }
    REFLECT(MotionBulletView)

private:
    void Fly(Vector3 direction);
    Tween _motionTween;
};

/// Of the hero and her crew: hits one enemy after the other, as far as the gun's contact rules let it.
class TriggerBulletView final : public WeaponBulletView {
public:
    void OnInitializing() override;
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override;
    DECLARE_REFLECTION(TriggerBulletView)

private:
    void OnEnemyHit(const BulletTriggerHit& hit);
    void OnObstacleHit();
    void ApplyDamage(const BulletTriggerHit& hit);
    void FlyOn(const BulletTriggerHit& hit);
    void RedirectBullet(const IEnemyDamageable& target);
    void Stop();

    Ref<BulletTrigger> _trigger;
    Ref<IEnemyDamageable> _left;  // whom it hit last
};

/// Hurts all enemies around where it hits.
class OverlapedTriggerView final : public WeaponBulletView {
public:
    void OnInitializing() override;
    void OnSubscribeEvents() override;
    DECLARE_REFLECTION(OverlapedTriggerView)

private:
    void OverlapDamage();

    Ref<BulletTrigger> _trigger;
    float _damageRadius = 0;
};

/// An enemy's bullet hits characters.
class EnemyTriggerBulletView final : public WeaponBulletView {
public:
    void OnInitializing() override;
    void OnSubscribeEvents() override;
    DECLARE_REFLECTION(EnemyTriggerBulletView)

private:
    void OnCharacterHit(const Ref<IDamageableCharacter>& character, Vector3 direction);
    Ref<EnemyBulletTrigger> _trigger;
};

class VFXBulletView final : public WeaponBulletView {
public:
    void OnSubscribeEvents() override;
    DECLARE_REFLECTION(VFXBulletView)

private:
    void OnFire();
    void OnEnemyVFX(const Ref<Transform>& hitPoint);

    Ptr<ParticleSystem> _obstacleContact;
    Ptr<ParticleSystem> _worldBlood;  // flies on the way that the bullet flew
    Optional<SceneObject> _bulletTrailEffect;
    Optional<SceneObject> _bulletTrailDoubleEffect;
    std::vector<Ref<SceneObject>> _disableWhenHit;
};

/// Many bullets in one body, as shotguns have them, bleed it only a few times.
class EnemyBloodVFXThrottle {
public:
    static bool CanSpawn(const SceneObject& enemy);
};

}  // namespace game
