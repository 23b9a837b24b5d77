/*
 * Turns a figure's bones into a falling doll and back by switching its bodies, colliders and
 * physics flags together. The base class finds the bodies and calls OnRefresh, which gathers the
 * joints and keeps each body's collider and local pose. Falling and standing up work on those kept
 * bones, matched to the bodies by index, while the projection and preprocessing setters go through
 * the joints.
 */
#include "game/core/physics/RagdollOperations.h"

#include "engine/objects/Layers.h"
#include "engine/physics/CharacterJoint.h"

namespace game {

// The kept bones are not reflected, unlike the joints, so KeepBones has to fill them at run time.
DEFINE_REFLECTION(RagdollOperations, RigidbodyArrayOperations, _ragdollLayer, _enableProjection, _enablePreprocessing,
                  _projectionDistance, _projectionAngle, _characterJoints)
REGISTER_TYPE(RagdollOperations);

void RagdollOperations::OnRefresh() {
    _characterJoints = Owner().GetAllBelow<CharacterJoint>();
    KeepBones();
}

// Entry i belongs to Rigidbodies()[i]. DisableRagdoll relies on that, so a new list of bodies
// needs new bones.
void RagdollOperations::KeepBones() {
    _bones.clear();
    for (const Ref<RigidBody>& body : Rigidbodies()) {
        const Transform& transform = body->Owner().Transform();
        _bones.push_back({.Shape = body->Owner().Get<Collider>(),
                          .LocalPosition = transform.LocalPosition(),
                          .LocalRotation = transform.LocalRotation()});
    }
}

void RagdollOperations::OnApply() {
    SetProjectionStatus(_enableProjection);
    SetPreprocessingStatus(_enablePreprocessing);
    // Distance and angle only tune projection, so with it off the joints keep the values they
    // have.
    if (!_enableProjection) return;
    SetProjectionDistance(_projectionDistance);
    SetProjectionAngle(_projectionAngle);
}

// Falling and standing up

void RagdollOperations::EnableRagdoll() {
    // Bodies are switched on first here and off last in DisableRagdoll, so the changes between
    // reach enabled bodies.
    SwitchBodies(true);
    SetKinematic(false);
    ResetVelocities();
    SetGravity(true);
    SwitchColliders(true);
}

void RagdollOperations::DisableRagdoll() {
    ResetVelocities();
    SetKinematic(true);
    SetGravity(false);
    SwitchColliders(false);
    // The pose goes back once the bodies are kinematic and the colliders off, so the simulation
    // doesn't pull against it.
    for (size_t i = 0; i < _bones.size(); ++i) {
        Transform& transform = Rigidbodies()[i]->Owner().Transform();
        transform.SetLocalPosition(_bones[i].LocalPosition);
        transform.SetLocalRotation(_bones[i].LocalRotation);
    }
    SwitchBodies(false);
}

/// Who stands needs none: crowds would carry hundreds of them around.
void RagdollOperations::SwitchBodies(bool isOn) {
    for (const Ref<RigidBody>& body : Rigidbodies()) body->SetEnabled(isOn);
}

void RagdollOperations::ResetVelocities() {
    for (const Ref<RigidBody>& body : Rigidbodies()) {
        body->SetVelocity({});
        body->SetAngularVelocity({});
    }
}

void RagdollOperations::SwitchColliders(bool isOn) {
    // Without an earlier refresh, the first switch keeps the pose of that moment, before a fall
    // has changed it.
    if (_bones.empty()) KeepBones();
    for (const Bone& bone : _bones) {
        if (bone.Shape) bone.Shape->SetEnabled(isOn);
    }
}

// Layers

void RagdollOperations::SetIgnoreLayerCollision(int otherLayer, bool ignore) const {
    // A negative index means the name is unknown, and then the layer table stays as it is.
    const int layer = Layers::ByName(_ragdollLayer);
    if (layer >= 0) Layers::SetMeet(layer, otherLayer, !ignore);
}

void RagdollOperations::SetLayer() {
    // An empty name leaves the layers alone silently, while an unknown one is logged.
    if (_ragdollLayer.empty()) return;
    const int layer = Layers::ByName(_ragdollLayer);
    if (layer < 0) {
        return Log::Error("[RagdollOperations] Layer '" + _ragdollLayer +
                          "' not found. Add it to content/project/layers.json.");
    }
    for (const Ref<CharacterJoint>& joint : _characterJoints) joint->Owner().SetLayer(layer);
}

// Joints

void RagdollOperations::TryFixJitterAndArtifacts() {
    // These go straight to the joints and leave the fields alone, so a later ApplyAll brings the
    // configured values back.
    SetProjectionStatus(true);
    SetPreprocessingStatus(true);
    SetProjectionDistance(0.1f);
    SetProjectionAngle(180);
    const int layer = Layers::ByName(_ragdollLayer);
    // With the layer not meeting itself, limbs of dolls on it no longer push each other apart.
    if (layer >= 0) Layers::SetMeet(layer, layer, false);
}

void RagdollOperations::SetProjectionStatus(bool isOn) {
    for (const auto& joint : _characterJoints) joint->SetEnableProjection(isOn);
}
void RagdollOperations::SetPreprocessingStatus(bool isOn) {
    for (const auto& joint : _characterJoints) joint->SetEnablePreprocessing(isOn);
}
void RagdollOperations::SetProjectionDistance(float metres) {
    for (const auto& joint : _characterJoints) joint->SetProjectionDistance(metres);
}
void RagdollOperations::SetProjectionAngle(float degrees) {
    for (const auto& joint : _characterJoints) joint->SetProjectionAngle(degrees);
}

}  // namespace game
