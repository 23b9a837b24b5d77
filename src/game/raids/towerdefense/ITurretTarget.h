#pragma once

#include "engine/math/Vector3.h"
#include "engine/objects/Object.h"
#include "game/Engine.h"

namespace engine {
class Transform;
}

namespace game {

class AimTargetPoint;

class IAimMotionProvider {
public:
    virtual ~IAimMotionProvider() = default;
    /// By which shooters lead their aim.
    virtual Vector3 GetAimVelocity() const = 0;
};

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
