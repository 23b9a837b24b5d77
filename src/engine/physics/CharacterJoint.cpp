/*
 * Holds the settings of a joint between this body and another, or the world, and signs it in and
 * out with the physics' joint solver. KeepRest records the pose in which the joint is at rest;
 * Changed tells the solver that its picture is out of date.
 */
#include "engine/physics/CharacterJoint.h"

#include "engine/data/TypeRegistry.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/physics/JointSolver.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"

namespace engine {

DEFINE_REFLECTION(CharacterJoint, NoBase, _connectedBody, _anchor, _axis, _swingAxis, _lowTwistLimit, _highTwistLimit,
                  _swingLimit1, _swingLimit2, _enableProjection, _projectionDistance, _projectionAngle,
                  _enablePreprocessing)

REGISTER_TYPE(CharacterJoint);

CharacterJoint::~CharacterJoint() { OnDisable(); }

void CharacterJoint::OnWake() { KeepRest(); }

void CharacterJoint::OnEnable() {
    Physics* physics = Physics::Current();
    // Without physics the flag stays false, so a later OnEnable can still join.
    if (!physics || std::exchange(_isJoined, true)) return;
    physics->Joints().Join(*this);
}

void CharacterJoint::OnDisable() {
    // The destructor calls this too, often after a normal disable; the flag makes the second call
    // do nothing.
    if (!std::exchange(_isJoined, false)) return;
    if (Physics* physics = Physics::Current()) physics->Joints().Leave(*this);
}

void CharacterJoint::Changed() {
    _isChanged = true;
    if (Physics* physics = Physics::Current(); physics && _isJoined) physics->Joints().MarkStale();
}

Quaternion CharacterJoint::Frame() const {
    // The twist is about the frame's x axis, the swings about y and z.
    const Vector3 axis = _axis.Normalized() == Vector3::Zero ? Vector3::Right : _axis.Normalized();
    // Only the part square to the axis counts: axis (1,0,0) with swing (1,1,0) leaves (0,1,0).
    Vector3 swing = ProjectOnPlane(_swingAxis, axis).Normalized();
    // Nothing is left if the swing axis is zero or parallel to the axis. Up stands in, or Right
    // where the axis itself is nearly vertical.
    if (swing == Vector3::Zero)
        swing = Cross(axis, std::abs(axis.Y) < 0.9f ? Vector3::Up : Vector3::Right).Normalized();
    return LookRotation(Cross(axis, swing), swing);
}

void CharacterJoint::KeepRest() {
    const Transform& own = Owner().Transform();
    _restAnchor = own.ToWorldPoint(_anchor);
    _restFrame = own.Rotation() * Frame();
    if (_connectedBody) {
        const Transform& other = _connectedBody->Owner().Transform();
        // From world space into the connected body's: a world anchor at (2,0,0) is kept as (1,0,0)
        // for an unturned, unscaled body at (1,0,0). Without a connected body it stays in world
        // space.
        _restAnchor = other.ToLocalPoint(_restAnchor);
        _restFrame = other.Rotation().Inverse() * _restFrame;
    }
    Changed();
}

// Like the three setters below, it takes the pose of this moment as the new rest, so a limb that
// is bent now will rest bent.
void CharacterJoint::SetConnectedBody(const Ref<RigidBody>& body) {
    _connectedBody = body;
    KeepRest();
}
void CharacterJoint::SetAnchor(Vector3 anchor) {
    _anchor = anchor;
    KeepRest();
}
void CharacterJoint::SetAxis(Vector3 axis) {
    _axis = axis;
    KeepRest();
}
void CharacterJoint::SetSwingAxis(Vector3 axis) {
    _swingAxis = axis;
    KeepRest();
}
// Limits are measured from the rest pose and leave it as it is, hence Changed without KeepRest.
void CharacterJoint::SetTwistLimits(float low, float high) {
    _lowTwistLimit = low;
    _highTwistLimit = high;
    Changed();
}
void CharacterJoint::SetSwingLimits(float first, float second) {
    _swingLimit1 = first;
    _swingLimit2 = second;
    Changed();
}

}  // namespace engine
