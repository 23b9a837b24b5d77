#pragma once

#include "game/turrets/ZoneAttackViews.h"

namespace game {

/// A ray along its own forward axis, one metre long as it is drawn. It shoots out and in again.
class TurretBeam final : public Component {
public:
    /// 0: none.
    void SetLength(float length) { _wantedLength = length; }

    void OnEnable() override { Stretch(0); }
    void OnUpdate() override;
    DECLARE_REFLECTION(TurretBeam)

private:
    void Stretch(float length);
    float _speed = 60;  // metres a second
    float _wantedLength = 0;
    float _length = 0;
};

/// Plasma: a ray that goes through everybody in its way.
class PlasmaGunTurretAttackView final : public ZoneTurretAttackView {
public:
    DECLARE_REFLECTION(PlasmaGunTurretAttackView, ZoneTurretAttackView)

protected:
    void SetActive(bool isActive) override;

private:
    Ref<TurretBeam> _beam;
};

/// Frost: a ray that hurts and slows around the point that it hits, most in the middle.
class FreezeTurretAttackView final : public TurretAttackView {
public:
    void Construct(EnemyColliderResolver& colliderResolver) { _colliderResolver = colliderResolver; }

    void ExecuteAttack() override;
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override { SetActive(false); }
    void OnUpdate() override;
    DECLARE_REFLECTION(FreezeTurretAttackView)

private:
    void SetActive(bool isActive);
    void Freeze(Vector3 impact);
    void StopFreezeForAll();

    Ref<TurretBeam> _beam;
    Ref<ParticleSystem> _impactParticle;
    float _impactHeightOffset = 0.05f;
    float _effectRadius = 2.5f;
    float _centerSpeedCoef = 0.35f;  // of the speed that is left in the middle

    Ref<EnemyColliderResolver> _colliderResolver;
    std::array<Ref<Collider>, 32> _overlapBuffer;
    std::vector<Ref<IEnemyDamageable>> _frozen;
    std::vector<Ref<IEnemyDamageable>> _previouslyFrozen;
    bool _isActive = false;
};

}  // namespace game
