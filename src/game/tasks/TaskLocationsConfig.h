#pragma once

#include "engine/data/OrderedMap.h"

namespace game {

class SceneData;
class TaskPool;

/// A scene in which tasks are played. Its id is that of the scene, empty without one.
class TaskLocationData final : public Asset {
public:
    const std::string& LocationName() const { return _locationName; }
    const std::string& LocationID() const;

private:
    std::string _locationName;
    Ptr<SceneData> _sceneData;
    DECLARE_REFLECTION(TaskLocationData)
};

struct TaskLocationPool {
    Ptr<TaskLocationData> LocationData;
    Ptr<::game::TaskPool> TaskPool;
    DECLARE_REFLECTION(TaskLocationPool)
};

/// A way from one location to another, and the task that leads the player along it.
struct LocationTransition {
    Ptr<TaskLocationData> FromLocation;
    Ptr<TaskLocationData> ToLocation;
    Ptr<TaskData> Data;
    DECLARE_REFLECTION(LocationTransition)
};

/// Which chain of tasks each location has, and how the player gets from one to another. Under the key
/// "TaskLocationsConfig". Of entries with the same id the first counts, and the others are logged.
class TaskLocationsConfig final : public Asset {
public:
    /// None for a location without a chain.
    Ptr<TaskPool> GetTaskPool(std::string_view locationId) const;
    /// By their locations.
    const OrderedMap<std::string, Ptr<TaskPool>>& TaskPools() const { return _taskPoolsMap; }
    Ptr<TaskLocationData> GetLocationData(std::string_view locationId) const;
    /// The task for the first step of the shortest way; none if no way leads there. Throws for the same location.
    Ptr<TaskData> GetTransitionData(const Ptr<TaskLocationData>& from, const Ptr<TaskLocationData>& to) const;

    void OnLoaded() override;

private:
    std::vector<Ptr<TaskLocationData>> _locationsData;
    std::vector<TaskLocationPool> _locationsTaskPools;
    std::vector<LocationTransition> _locationsTransitions;
    OrderedMap<std::string, Ptr<TaskPool>> _taskPoolsMap;
    OrderedMap<std::string, Ptr<TaskLocationData>> _locationsDataMap;
    DECLARE_REFLECTION(TaskLocationsConfig)
};

}  // namespace game
