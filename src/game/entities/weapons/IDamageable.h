#pragma once

namespace game {

/// One blow or shot: `{.Damage = 25}` hurts and does nothing else.
struct DamageInfo {
    int Damage = 0;            // before armour and whatever else the receiver takes off
    bool IsCharacter = false;  // by the hero's own weapon
    Vector3 HitDirection;      // zero: from nowhere, so nobody staggers
    Ref<Transform> AttackerTransform = {};
    bool IsCritical = false;
    int CritLevel = 0;
    float ScaleImpact = 0;  // the body of whoever is hit springs back from this scale: 0.9 is a light blow
};

/// Anything that takes damage.
class IDamageable {
public:
    virtual ~IDamageable() = default;

    /// Once, when it dies.
    Event<> OnDead;
    /// After every ApplyDamage, whether or not it hurt.
    Event<> OnDamageReceived;

    virtual bool IsDead() const = 0;
    virtual Vector3 GetPosition() const = 0;
    virtual Ref<Transform> GetTransform() const = 0;
    virtual void ApplyDamage(const DamageInfo& info) = 0;
    /// Squashes its body to this factor, from which it springs back. Things that don't move may ignore it.
    virtual void SimpleScale(float strength) = 0;
};

/// The hero or one of her crew. Enemies sign in while they hunt it, and look for somebody else once there are enough.
class IDamageableCharacter : public IDamageable {
public:
    virtual bool IsHuntedByMost() = 0;
    virtual void AddHunter(const Ref<IEnemyDamageable>& enemy) = 0;
    virtual void RemoveHunter(const Ref<IEnemyDamageable>& enemy) = 0;
};

}  // namespace game
