#pragma once

#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "game/Engine.h"

namespace game {

/// Marks the place on an enemy that shooters aim at.
class AimTargetPoint final : public Component {
public:
    Ref<Transform> GetTransform() const { return Ref<Transform>(Owner().Transform()); }
    REFLECT(AimTargetPoint)
};

}  // namespace game
