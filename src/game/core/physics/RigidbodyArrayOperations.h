#pragma once

#include "engine/physics/RigidBody.h"

namespace game {

/// Sets and pushes all rigid bodies of a tree together.
class RigidbodyArrayOperations : public Component {
public:
    const std::vector<Ref<RigidBody>>& Rigidbodies() const { return _rigidbodies; }

    /// Finds the active ones on its object and below.
    void RefreshComponents();
    /// All settings at once.
    void ApplyAll();

    /// The direction's length counts.
    void AddForce(Vector3 direction, float force, ForceMode mode);
    void AddExplosionForce(float force, Vector3 position, float radius, float upwards, ForceMode mode);
    /// Throw for negative numbers, and change nothing then.
    void SetSolverIterations(int count);
    void SetVelocitySolverIterations(int count);
    void SetKinematic(bool isKinematic);
    void SetGravity(bool usesGravity);
    void SetInterpolation(BodyInterpolation interpolation);
    void SetCollisionDetectionMode(CollisionDetection detection);
    /// Shares the total mass out equally.
    void AffectMassWithMultiplier();
    void UnfreezeAll();

    void OnWake() override;
    DECLARE_REFLECTION(RigidbodyArrayOperations)

protected:
    virtual void OnRefresh() {}
    virtual void OnApply() {}

private:
    BodyInterpolation _interpolation = BodyInterpolation::None;
    CollisionDetection _collisionDetectionMode = CollisionDetection::Discrete;
    bool _kinematic = false;
    bool _useGravity = true;
    bool _applySolverIterations = false;
    int _solverIterations = 6;
    int _solverVelocityIterations = 1;
    bool _applyMassSettings = false;
    float _totalMass = 60;  // kg
    float _massMultiplier = 1;
    bool _unfreezeAllRigidbodies = false;
    bool _refreshOnAwake = false;
    bool _applyOnAwake = false;
    std::vector<Ref<RigidBody>> _rigidbodies;
};

}  // namespace game
