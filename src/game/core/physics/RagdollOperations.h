#pragma once

#include "game/core/physics/RigidbodyArrayOperations.h"

namespace game {

/// Lets a figure fall like a doll, and puts it back on its feet. Its bones carry bodies, joints and colliders.
class RagdollOperations final : public RigidbodyArrayOperations {
public:
    const std::vector<Ref<CharacterJoint>>& CharacterJoints() const { return _characterJoints; }

    void EnableRagdoll();
    /// Every bone is where it was when the bodies were found.
    void DisableRagdoll();
    void ResetVelocities();

    /// For all dolls of the scene.
    void SetIgnoreLayerCollision(int otherLayer, bool ignore) const;
    /// Moves the bones to the dolls' layer.
    void SetLayer();
    /// What usually calms a doll that trembles.
    void TryFixJitterAndArtifacts();
    void SetProjectionStatus(bool isOn);
    void SetPreprocessingStatus(bool isOn);
    void SetProjectionDistance(float metres);
    void SetProjectionAngle(float degrees);

    DECLARE_REFLECTION(RagdollOperations, RigidbodyArrayOperations)

protected:
    void OnRefresh() override;
    void OnApply() override;

private:
    struct Bone {
        Ref<Collider> Shape;
        Vector3 LocalPosition;
        Quaternion LocalRotation;
    };
    void KeepBones();
    void SwitchColliders(bool isOn);
    void SwitchBodies(bool isOn);

    std::string _ragdollLayer = "Ragdoll";
    bool _enableProjection = true;
    bool _enablePreprocessing = true;
    float _projectionDistance = 0.1f;
    float _projectionAngle = 180;
    std::vector<Ref<CharacterJoint>> _characterJoints;
    std::vector<Bone> _bones;  // one for each body
};

}  // namespace game
