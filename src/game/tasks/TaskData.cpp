/*
 * Holds what all kinds of tasks share, and decides in which locations a task counts.
 */
#include "game/tasks/TaskData.h"

#include "game/tasks/ITask.h"
#include "game/tasks/TaskLocationsConfig.h"

namespace game {

DEFINE_REFLECTION(TaskData, NoBase, _id, _locationLayer, _specifiedLocations, _info, _reward, _autoHelpSettings,
                  _manualHintSettings, _autoHelpDelay)
REGISTER_TYPE(TaskData);

Ptr<ITask> TaskData::CreateTask(Container&) const { return {}; }

void TaskData::OnLoaded() { _info.SetID(_id); }

bool TaskData::IsValidForLocation(std::string_view locationId) const {
    // With Any the list is ignored, even if it is filled.
    if (_locationLayer == LocationLayer::Any || _specifiedLocations.empty()) return true;
    return std::ranges::any_of(_specifiedLocations, [&](const Ptr<TaskLocationData>& location) {
        // Null entries match nothing, so a list of nothing else fits no location.
        return location && location->LocationID() == locationId;
    });
}

}  // namespace game
