#pragma once

namespace game {

/// Marks the place on an enemy that shooters aim at.
class AimTargetPoint final : public Component {
public:
    Ref<Transform> GetTransform() const { return Ref<Transform>(Owner().Transform()); }
    REFLECT(AimTargetPoint)
};

}  // namespace game
