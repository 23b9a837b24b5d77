#pragma once

#include "game/entities/weapons/IDamageable.h"

namespace game {

/// Something that several fighters attack at once, each from a place of its own.
class IObstacle : public virtual IDamageable {
public:
    /// Another attacker could claim one now.
    virtual bool IsFreePlaceExist() const = 0;
    /// The free place nearest to the asker, which is then taken. When there is none, the nearest point of the body, and
    /// nothing is taken.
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
