#pragma once

#include "game/entities/enemies/EffectFX.h"
#include "game/entities/enemies/IEnemyData.h"
#include "game/entities/weapons/IDamageable.h"
#include "game/loot/IWaypointTarget.h"

namespace game {

class AimTargetPoint;

/// Any enemy, as weapons and those who fight it see it. Whoever follows its events does so for this life: once its body
/// is gone, all of them are let go.
class IEnemyDamageable : public virtual IDamageable, public IWaypointTarget {
public:
    /// With the enemy that died or was removed.
    Event<Ref<IEnemyDamageable>> OnEnemyKilled;
    /// Its body is gone too.
    Event<Ref<IEnemyDamageable>> OnDespawned;

    Ref<Transform> GetTransform() const override = 0;
    virtual Ptr<IEnemyData> Data() const = 0;
    /// It takes part in the game: neither still appearing nor put away.
    virtual bool IsActivated() const = 0;
    virtual void SetOverlapActivated(bool isActivated) = 0;
    /// It is after a character.
    virtual bool IsHunting() const { return false; }
    /// Nothing hurts or pushes it now.
    virtual bool IsDamageBlocked() const = 0;

    /// None for enemies without a special place to hit.
    virtual Ref<AimTargetPoint> GetTargetPoint() const = 0;
    virtual Vector3 GetAimPosition() const = 0;
    virtual Vector3 GetAimVelocity() const = 0;
    /// Where hits show.
    virtual Ref<Transform> GetHitEffectPoint() const = 0;

    /// It staggers.
    virtual void Push(Vector3 direction) = 0;
    /// It is shoved along; who shoots stands fast.
    virtual void SimplePush(Vector3 direction) = 0;
    virtual void StartEffect(EffectFX effect, const EffectContext& context) = 0;
    virtual void StopEffect(EffectFX effect) = 0;

    // A character tells it what it means to her.
    virtual void SetAsTarget() = 0;
    /// It is the next one.
    virtual void Noticed() = 0;
    virtual void LostAsTarget() = 0;
    /// Makes it hunt this one, if it is a character.
    virtual void TrySetTarget(const Ref<IDamageable>& target) = 0;
    /// The character that it hunts is out of reach: it gives up.
    virtual void AttackRelease() = 0;
};

}  // namespace game
