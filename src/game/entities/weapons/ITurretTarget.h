#pragma once

#include "game/entities/weapons/IAimMotionProvider.h"

namespace game {

class AimTargetPoint;

/// What turrets may aim at.
class ITurretTarget : public IAimMotionProvider {
public:
    virtual bool IsDead() const = 0;
    virtual Vector3 GetPosition() const = 0;
    virtual Ref<Transform> GetTransform() const = 0;
    /// None for targets without a special place to hit.
    virtual Ref<AimTargetPoint> GetTargetPoint() const = 0;
    virtual Vector3 GetAimPosition() const { return GetPosition(); }
};

}  // namespace game
