#pragma once

#include "engine/events/Event.h"
#include "engine/math/Vector3.h"
#include "engine/objects/Object.h"
#include "game/Engine.h"

#include <vector>

namespace game {

class GlobalTurretUpgradeController;

/// The stands of the scene at which whole kinds of turrets are improved.
class ITurretRegistry {
public:
    virtual ~ITurretRegistry() = default;
    Event<> OnChanged;
    virtual const std::vector<Ref<GlobalTurretUpgradeController>>& Turrets() const = 0;
    virtual void Register(GlobalTurretUpgradeController& turret) = 0;
    virtual void Unregister(GlobalTurretUpgradeController& turret) = 0;
    virtual bool HasAnyAffordableUpgrade() const = 0;
    /// None when there is none, or none that she can pay.
    virtual Ref<GlobalTurretUpgradeController> GetNearest(Vector3 origin, bool affordableOnly) const = 0;
};

}  // namespace game
