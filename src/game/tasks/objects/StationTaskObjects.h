/*
 * Markers join crafting, workshop and repair stations to tasks: each gives an ID to be looked up
 * by and the controller it marks. Crafting and repair IDs come from the marked component, while
 * the workshop's is a constant. The craft marker also listens to its station.
 */
#pragma once

#include "game/home/repairs/RepairableController.h"
#include "game/home/stations/craft/CraftController.h"
#include "game/home/stations/workshop/ToolWorkshopController.h"
#include "game/tasks/TaskObject.h"

// Where the hero has things made, improved and repaired.

namespace game {

/// Also glows whenever somebody has the player look at the station.
class CraftTaskObject final : public TaskObjectOf<CraftTaskObject, CraftController> {
public:
    std::string ID() const override { return Marked() ? Marked()->ID() : ""; }
    const Ref<CraftController>& Station() const { return Marked(); }

private:
    void Register() override;
    // Filled in Register, after the base class has done its part.
    Subscriptions _station;
    REFLECT_DERIVED(CraftTaskObject, TaskObjectOf)
};

class ToolWorkshopTaskObject final : public TaskObjectOf<ToolWorkshopTaskObject, ToolWorkshopController> {
public:
    static constexpr std::string_view Id = "tool_workshop";
    // Every workshop marker answers with the same ID, so two of them in a scene can't be told
    // apart by it.
    std::string ID() const override { return std::string(Id); }
    const Ref<ToolWorkshopController>& Workshop() const { return Marked(); }
    REFLECT_DERIVED(ToolWorkshopTaskObject, TaskObjectOf)
};

class RepairableTaskObject final : public TaskObjectOf<RepairableTaskObject, RepairableController> {
public:
    // Both the controller and its data are checked, as either may be unset; the ID is then empty.
    std::string ID() const override { return Marked() && Marked()->Data() ? Marked()->Data()->ID : ""; }
    const Ref<RepairableController>& Repairable() const { return Marked(); }
    REFLECT_DERIVED(RepairableTaskObject, TaskObjectOf)
};

}  // namespace game
