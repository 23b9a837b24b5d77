#pragma once

#include "game/turrets/buildspots/IBuildSpotProgressionOwner.h"

namespace game {

/// A stand at which a whole kind of turrets is improved.
class ITurretUpgradeStand : public ITurretBuildSpot {
public:
    /// The kind can still be improved.
    virtual bool HasNextUpgrade() const = 0;
    /// It can be bought now.
    virtual bool HasAffordableUpgrade() const = 0;
    /// Where the camera looks when it shows the stand.
    virtual Ref<Transform> CameraTarget() const = 0;
};

/// The stands of the scene at which whole kinds of turrets are improved.
class ITurretRegistry {
public:
    virtual ~ITurretRegistry() = default;
    Event<> OnChanged;
    virtual const std::vector<Ref<ITurretUpgradeStand>>& Turrets() const = 0;
    virtual void Register(ITurretUpgradeStand& turret) = 0;
    virtual void Unregister(ITurretUpgradeStand& turret) = 0;
    virtual bool HasAnyAffordableUpgrade() const = 0;
    /// None when there is none, or none that she can pay.
    virtual Ref<ITurretUpgradeStand> GetNearest(Vector3 origin, bool affordableOnly) const = 0;
};

}  // namespace game
