#pragma once

// What a melee weapon touches. Each is on an object with a trigger collider.

namespace game {

class IDamageable;
class ObstacleColliderResolver;

class WeaponTrigger : public Component {
public:
    Event<> OnEnter;
    /// Where it touched whoever came last. Zero before anybody did.
    Vector3 GetLastClosestPoint() const;

    REFLECT(WeaponTrigger)

protected:
    Ref<Collider> lastCollider;
};

class BaseEnemyInteractionTrigger final : public WeaponTrigger {
public:
    void Construct(Optional<EnemyColliderResolver> colliderResolver) { _colliderResolver = colliderResolver; }

    Event<> OnExit;
    /// The last that came may be dead or untouchable; then it came without OnEnter.
    const Ref<IEnemyDamageable>& Enemy() const { return _enemy; }

    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    void OnDisable() override;
    REFLECT_DERIVED(BaseEnemyInteractionTrigger, WeaponTrigger)

private:
    Ref<EnemyColliderResolver> _colliderResolver;
    Ref<IEnemyDamageable> _enemy;
};

class EnemyInteractionCharacterTrigger final : public WeaponTrigger {
public:
    const Ref<BaseCharacterController>& Character() const { return _character; }

    void OnTriggerEnter(Collider& other) override;
    REFLECT_DERIVED(EnemyInteractionCharacterTrigger, WeaponTrigger)

private:
    Ref<BaseCharacterController> _character;
};

class EnemyInteractionObstacleTrigger final : public WeaponTrigger {
public:
    void Construct(Optional<ObstacleColliderResolver> colliderResolver) { _colliderResolver = colliderResolver; }

    const Ref<IDamageable>& Obstacle() const { return _obstacle; }

    void OnTriggerEnter(Collider& other) override;
    REFLECT_DERIVED(EnemyInteractionObstacleTrigger, WeaponTrigger)

private:
    Ref<ObstacleColliderResolver> _colliderResolver;
    Ref<IDamageable> _obstacle;
};

}  // namespace game
