/*
 * Holds the motion and pose of a body between steps and turns calls from game code into state that
 * the simulation picks up. Most setters store a value and raise a flag: _isChanged has the body
 * rebuilt, _isPushed has velocities and forces handed over, _isPlaced has it put in a new place.
 * The pose exists twice, as _simulated and in the transform. TakeOverPose carries a written
 * transform inwards and Show carries a pose outwards; _shown and _seenVersion let them tell a
 * foreign write from their own. Getters and setters of the pose therefore go through TakeOverPose
 * first.
 */
#include "engine/physics/RigidBody.h"

#include "engine/data/TypeRegistry.h"
#include "engine/log/Log.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/physics/ColliderWorld.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Simulation.h"

namespace engine {

DEFINE_REFLECTION(RigidBody, NoBase, _isKinematic, AS(_usesGravity, "UseGravity"), _mass, _frozen, _interpolation,
                  _detection, _positionIterations, _velocityIterations)

REGISTER_TYPE(RigidBody);

namespace {

/// Exactly: `==` of vectors forgives what a slow body moves in a step.
bool IsSame(Vector3 a, Vector3 b) { return a.X == b.X && a.Y == b.Y && a.Z == b.Z; }
bool IsSame(const Quaternion& a, const Quaternion& b) { return a.X == b.X && a.Y == b.Y && a.Z == b.Z && a.W == b.W; }

}  // namespace

RigidBody::~RigidBody() { OnDisable(); }

void RigidBody::OnEnable() {
    if (Physics* physics = Physics::Current(); physics && !_entry) _entry = &physics->Colliders().Join(*this);
    _isChanged = _isPlaced = true;
}

void RigidBody::OnDisable() {
    if (Physics* physics = Physics::Current(); physics && _entry) physics->Colliders().Leave(*_entry);
    // A body that is switched off forgets its motion and its goal, so it starts from rest when it
    // is switched on again.
    _velocity = _angularVelocity = _force = _torque = {};
    _goal.reset();
}

bool RigidBody::Accepts(Vector3 value) const {
    if (std::isfinite(value.X) && std::isfinite(value.Y) && std::isfinite(value.Z)) return true;
    Log::Error("A value that isn't finite was refused by a body", Ref<Object>(const_cast<RigidBody*>(this)));
    return false;
}

void RigidBody::SetKinematic(bool isKinematic) {
    if (_isKinematic == isKinematic) return;
    if (_entry && isKinematic) {
        // Order matters: a transform written since the last step is taken in first, or Show would
        // overwrite it. Show then replaces an interpolated pose by the simulated one.
        TakeOverPose();
        _before = _simulated;
        Show(_simulated);  // from now on the transform holds the truth
    }
    _isKinematic = isKinematic;
    _velocity = _angularVelocity = _force = _torque = {};
    _goal.reset();
    _isChanged = _isPushed = true;
}

void RigidBody::SetUseGravity(bool useGravity) {
    _isChanged |= _usesGravity != useGravity;
    _usesGravity = useGravity;
}

void RigidBody::SetMass(float kilograms) {
    // Written as a negation so that NaN, for which each comparison is false, is refused too.
    if (!(kilograms > 0) || !std::isfinite(kilograms)) {
        Log::Error("A body's mass must be above 0", Ref<Object>(this));
        return;
    }
    _isChanged |= _mass != kilograms;
    _mass = kilograms;
}

void RigidBody::SetFrozen(Axes axes) {
    _isChanged |= _frozen != axes;
    _frozen = axes;
}

void RigidBody::SetDetection(CollisionDetection detection) {
    _isChanged |= _detection != detection;
    _detection = detection;
}

namespace {
void SetIterations(int& field, int count, RigidBody& body) {
    if (count >= 0) {
        field = count;
    } else {
        Log::Error("A body can't be solved in fewer than 0 iterations", Ref<Object>(&body));
    }
}
}  // namespace
void RigidBody::SetPositionIterations(int count) { SetIterations(_positionIterations, count, *this); }
void RigidBody::SetVelocityIterations(int count) { SetIterations(_velocityIterations, count, *this); }

void RigidBody::SetVelocity(Vector3 velocity) {
    // Setting the same velocity again doesn't raise _isPushed, because that flag wakes a sleeping
    // body in the next step.
    if (_isKinematic || !Accepts(velocity) || IsSame(velocity, _velocity)) return;
    _velocity = velocity;
    _isPushed = true;
}

void RigidBody::SetAngularVelocity(Vector3 velocity) {
    if (_isKinematic || !Accepts(velocity) || IsSame(velocity, _angularVelocity)) return;
    _angularVelocity = velocity;
    _isPushed = true;
}

// Compares with _shown and not with _simulated, since an interpolated pose may be on display. With
// 2 simulated and 1.5 shown, code that only turns the object leaves 1.5 in place; that equals
// _shown, so 2 is kept. A part that differs also goes into _before, so that the body jumps there
// and doesn't glide.
void RigidBody::TakeOverPose() {
    const Transform& transform = Owner().Transform();
    if (transform.Version() == _seenVersion) return;
    _seenVersion = transform.Version();
    const Pose seen{transform.Position(), transform.Rotation()};
    if (!IsSame(seen.Position, _shown.Position)) {
        _simulated.Position = _before.Position = seen.Position;
        _isPlaced = true;
    }
    if (!IsSame(seen.Rotation, _shown.Rotation)) {
        _simulated.Rotation = _before.Rotation = seen.Rotation;
        // A rotation written directly is a jump, so the start of an unfinished MoveRotation no
        // longer counts.
        _turnedFrom.reset();
        _isPlaced = true;
    }
    _shown = seen;
}

void RigidBody::Show(const Pose& pose) {
    Transform& transform = Owner().Transform();
    if (transform.Version() == _seenVersion && IsSame(pose.Position, _shown.Position) &&
        IsSame(pose.Rotation, _shown.Rotation)) {
        return;
    }
    transform.SetRotation(pose.Rotation);
    transform.SetPosition(pose.Position);
    // Read back and not copied from the pose: a transform below a parent may return slightly
    // different floats, which the next TakeOverPose would take for a write by other code.
    _shown = {transform.Position(), transform.Rotation()};
    _seenVersion = transform.Version();
}

Vector3 RigidBody::Position() {
    TakeOverPose();
    return _simulated.Position;
}

void RigidBody::SetPosition(Vector3 position) {
    if (!Accepts(position)) return;
    Owner().Transform().SetPosition(position);
    TakeOverPose();
    // Needed even after TakeOverPose, which sees no change when the new position happens to equal
    // the interpolated one on display. It also stores the exact value in place of what the
    // transform gave back.
    _simulated.Position = _before.Position = position;
    _isPlaced = true;
    _goal.reset();
}

Quaternion RigidBody::Rotation() {
    TakeOverPose();
    return _simulated.Rotation;
}

void RigidBody::SetRotation(const Quaternion& rotation) {
    if (!Accepts({rotation.X, rotation.Y, rotation.Z}) || !std::isfinite(rotation.W)) return;
    Owner().Transform().SetRotation(rotation);
    TakeOverPose();
    _simulated.Rotation = _before.Rotation = rotation;
    _isPlaced = true;
}

// SetRotation overwrites _before and may clear _turnedFrom, so the start is saved first and
// restored after it. Several calls between two steps keep the first start: from 0 to 10 and on to
// 25 degrees is shown as one turn from 0 to 25.
void RigidBody::MoveRotation(const Quaternion& rotation) {
    const Quaternion from = Rotation();
    const Quaternion start = _turnedFrom.value_or(from);
    SetRotation(rotation);
    _turnedFrom = start;
}

void RigidBody::MovePosition(Vector3 goal) {
    if (!Accepts(goal)) return;
    if (!_isKinematic) return SetPosition(goal);
    _goal = goal;
    // The simulation drops the goal if the body is elsewhere when the step begins. Position()
    // takes in earlier transform writes here, so that they don't count as a later placement.
    _goalSetAt = Position();
}

void RigidBody::AddForce(Vector3 force, ForceMode mode) {
    if (_isKinematic || !Accepts(force)) return;
    switch (mode) {
        case ForceMode::Force:
            _force += force;
            break;
        case ForceMode::Acceleration:
            // The step divides forces by the mass, so multiplying here cancels it out. An impulse
            // is divided at once: 10 on a mass of 2 adds 5 to the velocity.
            _force += force * _mass;
            break;
        case ForceMode::Impulse:
            _velocity += force / _mass;
            break;
        case ForceMode::VelocityChange:
            _velocity += force;
            break;
    }
    _isPushed = true;
}

void RigidBody::AddTorque(Vector3 torque, ForceMode mode) {
    if (_isKinematic || !Accepts(torque)) return;
    Physics* physics = Physics::Current();
    switch (mode) {
        case ForceMode::Force:
            _torque += torque;
            break;
        case ForceMode::Acceleration:
            // Torque and angular velocity are linked by the inertia, which only the simulation
            // knows. It takes over pending changes before it answers, so a new mass or collider
            // already counts.
            if (physics) _torque += physics->Simulation().TorqueFor(*this, torque);
            break;
        case ForceMode::Impulse:
            if (physics) _angularVelocity += physics->Simulation().TurnFrom(*this, torque);
            break;
        case ForceMode::VelocityChange:
            _angularVelocity += torque;
            break;
    }
    _isPushed = true;
}

void RigidBody::AddExplosionForce(float force, Vector3 center, float radius, float upwards, ForceMode mode) {
    if (_isKinematic || !std::isfinite(force) || !std::isfinite(radius) || !Accepts(center)) return;
    const Vector3 position = Position();
    float strength = 1;
    // With a radius of 4 and a distance of 1 the strength is 0.75, so a force of 100 acts as 75.
    // Beyond the radius it is 0 and the body isn't woken.
    if (radius > 0) strength = std::max(0.f, 1 - Distance(position, center) / radius);
    if (strength == 0) return;
    // The lowered centre gives the direction alone; the strength above is measured from the real
    // one. A body exactly on the lowered point has no direction and is pushed up.
    const Vector3 away = (position - (center - Vector3::Up * upwards)).Normalized();
    AddForce((away == Vector3::Zero ? Vector3::Up : away) * (force * strength), mode);
}

}  // namespace engine
