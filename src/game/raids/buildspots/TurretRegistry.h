/*
 * A list of stands in the order in which they signed in, with the queries on it. Turrets hands out
 * the list itself, so it changes under whoever signs stands in or out while walking through it.
 */
#pragma once

#include "game/raids/buildspots/ITurretRegistry.h"

namespace game {

class TurretRegistry final : public Object, public ITurretRegistry {
public:
    const std::vector<Ref<GlobalTurretUpgradeController>>& Turrets() const override { return _turrets; }
    void Register(GlobalTurretUpgradeController& turret) override;
    void Unregister(GlobalTurretUpgradeController& turret) override;
    bool HasAnyAffordableUpgrade() const override;
    Ref<GlobalTurretUpgradeController> GetNearest(Vector3 origin, bool affordableOnly) const override;

private:
    std::vector<Ref<GlobalTurretUpgradeController>> _turrets;
};

}  // namespace game
