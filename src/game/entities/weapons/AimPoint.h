#pragma once

namespace game {

/// Marks where a gun's bullets leave, and which way it points.
class AimPoint final : public Component {
public:
    Ref<Transform> GetTransform() const { return Ref<Transform>(Owner().Transform()); }
    Vector3 GetWorldPosition() const { return Owner().Transform().Position(); }
    Quaternion GetWorldRotation() const { return Owner().Transform().Rotation(); }
    Vector3 GetForwardDirection() const { return Owner().Transform().Forward(); }
    REFLECT(AimPoint)
};

}  // namespace game
