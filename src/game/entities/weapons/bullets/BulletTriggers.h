#pragma once

// What a bullet touches. On its trigger collider's object.

namespace game {

class IDamageableCharacter;

struct BulletTriggerHit {
    Ref<IEnemyDamageable> Damageable = {};
    Vector3 Direction;  // along the ground
    Vector3 HitPoint;
    bool IsImmediate = false;  // the flight began within it
};

/// For bullets that hit enemies. It tells one contact for each flight.
class BulletTrigger final : public Component {
public:
    Event<BulletTriggerHit> OnTargetTriggered;
    Event<> OnObstacleTriggered;

    void Initialize(Ref<EnemyColliderResolver> colliderResolver) { _colliderResolver = std::move(colliderResolver); }
    /// Who shoots beside a wall doesn't hit it.
    void BeginObstacleGrace();
    /// From where it is. Whom it leaves there isn't hit again, but whoever else is there already.
    void BeginFlight(const Ref<IEnemyDamageable>& left = {});
    void EndFlight() { Owner().SetActive(false); }

    void OnTriggerEnter(Collider& other) override;
    DECLARE_REFLECTION(BulletTrigger)

private:
    /// Its edge touches that, its middle doesn't. Who saw her target past a corner hits it.
    bool FliesPast(const Collider& obstacle) const;
    void HitWhoIsHere();
    void Hit(const Ref<IEnemyDamageable>& enemy, Vector3 from, Vector3 to, Vector3 point, bool isImmediate);

    float _obstacleGraceDuration = 0;  // seconds
    float _obstacleGraceEndTime = 0;
    bool _isConsumed = false;
    Ref<IEnemyDamageable> _left;
    Ref<EnemyColliderResolver> _colliderResolver;
};

/// For bullets of enemies.
class EnemyBulletTrigger final : public Component {
public:
    Event<Ref<IDamageableCharacter>, Vector3> OnTargetTriggered;
    Event<> OnObstacleTriggered;

    void OnTriggerEnter(Collider& other) override;
    REFLECT(EnemyBulletTrigger)
};

}  // namespace game
