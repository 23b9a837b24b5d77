#pragma once

#include "engine/objects/Component.h"
#include "game/Engine.h"

namespace game {

/// Shows for a while how much health is left, whenever that changes.
class HealthBar : public Component {
public:
    /// Full.
    virtual void Init() {}
    virtual void UpdateHealth(int /*current*/, int /*max*/) {}
    virtual void RecoverHealth(int /*current*/, int /*max*/) {}
    virtual void Deactivate() {}
    virtual void SmoothDeactivate() {}
    virtual void ExtraGroupAlpha(float /*alpha*/) {}
};

}  // namespace game
