#pragma once

#include "game/entities/weapons/IDamageable.h"

namespace game {

/// Something that several fighters attack at once, each from a place of its own.
class IObstacle : public virtual IDamageable {
public:
    /// Whether another attacker may come. The ship always says yes while it stands: there they share places.
    virtual bool IsFreePlaceExist() const = 0;
    /// The nearest place, of those that the fewest attackers hold; the asker holds it, too, until he releases it. A
    /// thing without places gives the nearest point of its body.
    virtual Vector3 ClaimAttackPoint(Vector3 from) = 0;
    virtual void ReleaseAttackPoint(Vector3 point) = 0;
};

/// An enemy that attacks obstacles on its way.
class IObstacleAttacker {
public:
    virtual ~IObstacleAttacker() = default;
    Event<bool> OnObstacleAttackActiveChanged;
    virtual bool IsObstacleAttackActive() const = 0;
};

}  // namespace game
