#pragma once

#include "game/economy/resources/ResourceData.h"
#include "game/tasks/TaskInfo.h"

namespace game {

class TaskLocationData;

enum class LocationLayer { Any, Specified };
REFLECT_ENUM(LocationLayer, Any, Specified);

/// How a hint shows the way: flights of the camera, the trail on the ground, arrows over what is meant.
enum class AutoHintSetting { None = 0, Camera = 1, Path = 2, Pointer = 4, All = 7 };
REFLECT_FLAGS(AutoHintSetting, None, Camera, Path, Pointer, All);
constexpr bool Has(AutoHintSetting settings, AutoHintSetting flag) {
    return (static_cast<int>(settings) & static_cast<int>(flag)) != 0;
}

/// A task as designers give it. Each kind derives from this and makes its own running task.
class TaskData : public Asset {
public:
    /// Stored in saves, so it never changes.
    const std::string& Id() const { return _id; }
    const TaskInfo& Info() const { return _info; }
    const ResourceCapacity& Reward() const { return _reward; }
    bool HasReward() const { return _reward.Data && _reward.Capacity > 0; }

    AutoHintSetting AutoHintSettings() const { return _autoHelpSettings; }
    AutoHintSetting ManualHintSettings() const { return _manualHintSettings; }
    bool AutoHintEnabled() const { return _autoHelpSettings != AutoHintSetting::None; }
    /// Seconds after its start.
    float AutoHintDelay() const { return _autoHelpDelay; }

    const std::vector<Ptr<TaskLocationData>>& SpecifiedLocations() const { return _specifiedLocations; }
    /// Without specified locations it is everywhere.
    bool IsValidForLocation(std::string_view locationId) const;

    /// With the services of the scene in which it runs. None for one that can't be played yet: others may wait for its
    /// id all the same.
    virtual Ptr<ITask> CreateTask(Container& container) const;
    /// The info gets the task's id.
    void OnLoaded() override;

private:
    std::string _id;
    LocationLayer _locationLayer = LocationLayer::Specified;
    std::vector<Ptr<TaskLocationData>> _specifiedLocations;
    TaskInfo _info;
    ResourceCapacity _reward;
    AutoHintSetting _autoHelpSettings = AutoHintSetting::None;
    AutoHintSetting _manualHintSettings = AutoHintSetting::Camera;
    float _autoHelpDelay = 0;
    DECLARE_REFLECTION(TaskData)
};

/// A small lesson that some tasks give when they begin.
struct BaseTutorialData {
    float tutorialDelay = 0;  // seconds, also in a pause
    std::string tutorialID = "tutorial_task_click";
    std::string messageText;
    REFLECT(BaseTutorialData, AS(tutorialDelay, "TutorialDelay"), AS(tutorialID, "TutorialID"),
            AS(messageText, "MessageText"))
};

}  // namespace game
