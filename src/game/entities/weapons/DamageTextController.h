#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "game/Engine.h"

#include <optional>

namespace game {

/// Lets numbers rise from what was hit or healed.
class DamageTextController : public Component {
public:
    virtual void DamageVisualize(int /*damageValue*/, Vector3 /*worldPosition*/, bool /*isCritical*/, int /*critLevel*/,
                                 std::optional<Color> /*colorOverride*/) {}
    virtual void HealingVisualize(int /*healingValue*/, Vector3 /*worldPosition*/) {}
};

}  // namespace game
