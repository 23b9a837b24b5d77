#pragma once

#include "engine/data/Reflect.h"
#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"

namespace engine {

class PathAgent;

/// Beside a path agent: it and all others that have one steer round each other.
class AvoidanceAgent final : public Component {
public:
    float Radius() const { return _radius; }
    void SetRadius(float metres) { _radius = metres; }
    /// 0 to 1: the lower one of two gives way more, equal ones share.
    float Priority() const { return _priority; }
    void SetPriority(float priority) { _priority = Clamp01(priority); }
    /// It goes its way or stands, and all others go round it. Unlocked ones make room also while they are stopped.
    bool IsLocked() const { return _isLocked; }
    void SetLocked(bool isLocked) { _isLocked = isLocked; }
    /// With steps aside. Zero ends such a step.
    Vector3 Velocity() const { return _velocity; }
    void SetVelocity(Vector3 velocity) { _velocity = velocity; }
    /// False while it or its path agent is off.
    bool HasAgent() const;
    /// Others keep it from going as its path leads.
    bool IsAvoiding() const { return _isAvoiding; }

    void OnEnable() override;
    void OnDisable() override;

    /// Between planning and walking: gives all their path agents velocities that don't end in a collision.
    static void SteerAll(std::span<AvoidanceAgent* const> agents, float bodyHeight);
    void TakeVelocity();

    DECLARE_REFLECTION(AvoidanceAgent)

private:
    /// The path agent beside it while both are on.
    PathAgent* Agent() const;

    float _radius = 0.5f;
    float _priority = 0.5f;
    bool _isLocked = false;
    bool _isAvoiding = false;
    Vector3 _velocity;
    mutable Ref<PathAgent> _agent;
};

}  // namespace engine
