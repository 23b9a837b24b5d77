/*
 * Keeps one list of rigid bodies and passes each setting or push on to all of them. On waking it
 * can refill the list, set the solver iterations and apply the remaining settings, each step
 * behind its own flag. Derived classes join in through OnRefresh, called once the list is new, and
 * OnApply, called after the shared settings.
 */
#include "game/core/physics/RigidbodyArrayOperations.h"

namespace game {

DEFINE_REFLECTION(RigidbodyArrayOperations, NoBase, _interpolation, _collisionDetectionMode, _kinematic, _useGravity,
                  _applySolverIterations, _solverIterations, _solverVelocityIterations, _applyMassSettings, _totalMass,
                  _massMultiplier, _unfreezeAllRigidbodies, _refreshOnAwake, _applyOnAwake, _rigidbodies)
REGISTER_TYPE(RigidbodyArrayOperations);

namespace {
// Called ahead of the loops, so not even the first body has changed when it throws. Zero is let
// through.
void RequireCount(int count) {
    if (count < 0) throw std::out_of_range("count is negative: " + std::to_string(count));
}
}  // namespace

void RigidbodyArrayOperations::OnWake() {
    // The refresh comes first, so that the settings below reach the bodies just found.
    if (_refreshOnAwake) RefreshComponents();
    // ApplyAll leaves solver iterations out, so they depend on this flag alone.
    if (_applySolverIterations) {
        SetSolverIterations(_solverIterations);
        SetVelocitySolverIterations(_solverVelocityIterations);
    }
    if (_applyOnAwake) ApplyAll();
}

void RigidbodyArrayOperations::RefreshComponents() {
    _rigidbodies = Owner().GetAllBelow<RigidBody>();
    OnRefresh();
}

void RigidbodyArrayOperations::ApplyAll() {
    // An empty list ends it here, before OnApply, so derived settings aren't applied either.
    if (_rigidbodies.empty()) return Log::Error("Rigidbodies list is empty! Try to refresh components.");
    SetInterpolation(_interpolation);
    SetCollisionDetectionMode(_collisionDetectionMode);
    SetKinematic(_kinematic);
    SetGravity(_useGravity);
    if (_applyMassSettings) AffectMassWithMultiplier();
    if (_unfreezeAllRigidbodies) UnfreezeAll();
    OnApply();
}

void RigidbodyArrayOperations::AddForce(Vector3 direction, float force, ForceMode mode) {
    for (const auto& body : _rigidbodies) body->AddForce(direction * force, mode);
}

// The push fades evenly with distance: force 100 and radius 4 give a body 1 away 100 * (1 - 1/4) =
// 75, and one at the edge 0. A radius of zero or less means no limit and no fading.
void RigidbodyArrayOperations::AddExplosionForce(float force, Vector3 position, float radius, float upwards,
                                                 ForceMode mode) {
    for (const auto& body : _rigidbodies) {
        const float distance = Distance(body->Position(), position);
        if (radius > 0 && distance > radius) continue;
        // Only the direction is taken from a point lowered by upwards; the distance still counts
        // from the real centre. With upwards 1, a body 1 to the side at the same height flies off
        // at 45 degrees.
        const Vector3 way = (body->Position() - (position - Vector3::Up * upwards)).Normalized();
        body->AddForce(way * (force * (radius > 0 ? 1 - distance / radius : 1)), mode);
    }
}

void RigidbodyArrayOperations::SetSolverIterations(int count) {
    RequireCount(count);
    for (const auto& body : _rigidbodies) body->SetPositionIterations(count);
}
void RigidbodyArrayOperations::SetVelocitySolverIterations(int count) {
    RequireCount(count);
    for (const auto& body : _rigidbodies) body->SetVelocityIterations(count);
}
void RigidbodyArrayOperations::SetKinematic(bool isKinematic) {
    for (const auto& body : _rigidbodies) body->SetKinematic(isKinematic);
}
void RigidbodyArrayOperations::SetGravity(bool usesGravity) {
    for (const auto& body : _rigidbodies) body->SetUseGravity(usesGravity);
}
void RigidbodyArrayOperations::SetInterpolation(BodyInterpolation interpolation) {
    for (const auto& body : _rigidbodies) body->SetInterpolation(interpolation);
}
void RigidbodyArrayOperations::SetCollisionDetectionMode(CollisionDetection detection) {
    for (const auto& body : _rigidbodies) body->SetDetection(detection);
}
void RigidbodyArrayOperations::AffectMassWithMultiplier() {
    // At least 1 as divisor keeps an empty list from dividing by zero. 60 kg over 12 bodies is 5
    // each, and a multiplier of 1.5 makes that 7.5, or 90 together.
    const float share = _totalMass / static_cast<float>(std::max<size_t>(_rigidbodies.size(), 1));
    for (const auto& body : _rigidbodies) body->SetMass(_massMultiplier * share);
}
void RigidbodyArrayOperations::UnfreezeAll() {
    for (const auto& body : _rigidbodies) body->SetFrozen(Axes::None);
}

}  // namespace game
