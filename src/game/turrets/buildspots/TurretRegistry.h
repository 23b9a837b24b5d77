/*
 * Holds the turret stands in the order of their registration. Turrets() hands out the list itself,
 * so nobody may register or unregister while walking over it.
 */
#pragma once

#include "game/turrets/buildspots/ITurretRegistry.h"

namespace game {

class TurretRegistry final : public Object, public ITurretRegistry {
public:
    const std::vector<Ref<ITurretUpgradeStand>>& Turrets() const override { return _turrets; }
    void Register(ITurretUpgradeStand& turret) override;
    void Unregister(ITurretUpgradeStand& turret) override;
    bool HasAnyAffordableUpgrade() const override;
    Ref<ITurretUpgradeStand> GetNearest(Vector3 origin, bool affordableOnly) const override;

private:
    std::vector<Ref<ITurretUpgradeStand>> _turrets;
};

}  // namespace game
