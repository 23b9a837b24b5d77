#pragma once

#include "game/raids/buildspots/TurretBuildSpotController.h"
#include "game/tasks/TaskObject.h"

namespace game {

class TurretBuildSpotTaskObject final : public TaskObjectOf<TurretBuildSpotTaskObject, TurretBuildSpotController> {
public:
    std::string ID() const override { return Marked() ? Marked()->SpotId() : ""; }
    const Ref<TurretBuildSpotController>& Spot() const { return Marked(); }
    REFLECT_DERIVED(TurretBuildSpotTaskObject, TaskObjectOf)
};

}  // namespace game
