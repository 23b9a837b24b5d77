#pragma once

#include "game/entities/weapons/IDamagable.h"

namespace game {

class AimTargetPoint;

/// Any enemy, as weapons and those who fight it see it.
class IEnemyDamageable : public IDamagable {
public:
    /// With the enemy that died.
    Event<Ref<IEnemyDamageable>> OnEnemyKilled;

    /// It takes part in the game: neither still appearing nor put away.
    virtual bool IsActivated() const = 0;
    /// Where to aim at.
    virtual Ref<AimTargetPoint> GetTargetPoint() const = 0;

    // A character tells it what it means to her.
    virtual void SetAsTarget() = 0;
    /// It is the next one.
    virtual void Noticed() = 0;
    virtual void LostAsTarget() = 0;
    /// The character that it hunts is out of reach: it gives up.
    virtual void AttackRelease() = 0;
};

}  // namespace game
