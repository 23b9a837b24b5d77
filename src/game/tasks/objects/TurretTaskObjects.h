/*
 * Markers join turret build spots and upgrade stands to tasks, reading their IDs from the
 * controllers they mark. Registration and showing are left to the shared base class.
 */
#pragma once

#include "game/tasks/TaskObject.h"
#include "game/turrets/buildspots/GlobalTurretUpgradeController.h"
#include "game/turrets/buildspots/TurretBuildSpotController.h"

namespace game {

class TurretBuildSpotTaskObject final : public TaskObjectOf<TurretBuildSpotTaskObject, TurretBuildSpotController> {
public:
    // Empty when nothing is marked, so ask for the ID once the component is there.
    std::string ID() const override { return Marked() ? Marked()->SpotId() : ""; }
    const Ref<TurretBuildSpotController>& Spot() const { return Marked(); }
    REFLECT_DERIVED(TurretBuildSpotTaskObject, TaskObjectOf)
};

/// Where a kind of turret is improved: its id is that of the kind.
class GlobalTurretUpgradeTaskObject final
    : public TaskObjectOf<GlobalTurretUpgradeTaskObject, GlobalTurretUpgradeController> {
public:
    // Stands for the same turret share this ID.
    std::string ID() const override { return Marked() ? Marked()->TurretId() : ""; }
    const Ref<GlobalTurretUpgradeController>& Stand() const { return Marked(); }
    REFLECT_DERIVED(GlobalTurretUpgradeTaskObject, TaskObjectOf)
};

}  // namespace game
