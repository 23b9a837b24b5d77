/*
 * Answers which pool of tasks belongs to a location, and which task leads from one location toward
 * another. OnLoaded turns two of the configured lists into maps by location id, so lookups by id
 * find nothing before it has run. Ways between locations aren't indexed: GetTransitionData
 * searches the list of transitions anew on each call.
 */
#include "game/tasks/TaskLocationsConfig.h"

#include "game/scenes/AllSceneData.h"
#include "game/tasks/TaskData.h"
#include "game/tasks/TaskPool.h"

namespace game {

DEFINE_REFLECTION(TaskLocationData, NoBase, _locationName, _sceneData)
REGISTER_TYPE(TaskLocationData);
DEFINE_REFLECTION(TaskLocationPool, NoBase, LocationData, TaskPool)
DEFINE_REFLECTION(LocationTransition, NoBase, FromLocation, ToLocation, Data)
DEFINE_REFLECTION(TaskLocationsConfig, NoBase, _locationsData, _locationsTaskPools, _locationsTransitions)
REGISTER_TYPE(TaskLocationsConfig);

const std::string& TaskLocationData::LocationID() const {
    // The method returns a reference, so the empty id has to outlive the call.
    static const std::string none;
    return _sceneData ? _sceneData->ID() : none;
}

namespace {

/// Locations without a scene have no id, and can't be asked for.
template <class Value>
void AddTo(OrderedMap<std::string, Ptr<Value>>& map, const Ptr<TaskLocationData>& location, const Ptr<Value>& value) {
    if (!location || location->LocationID().empty()) return;
    if (map.try_emplace(location->LocationID(), value).second) return;
    Log::Error("TaskLocationsConfig has the location '" + location->LocationID() + "' twice. Keeping first.");
}

template <class Value>
Ptr<Value> FindIn(const OrderedMap<std::string, Ptr<Value>>& map, std::string_view locationId) {
    const auto found = map.find(locationId);
    return found == map.end() ? nullptr : found->second;
}

}  // namespace

void TaskLocationsConfig::OnLoaded() {
    // Cleared first, since AddTo keeps what is already there and would log a repeated load as
    // duplicates.
    _taskPoolsMap.clear();
    _locationsDataMap.clear();
    for (const auto& entry : _locationsTaskPools) AddTo(_taskPoolsMap, entry.LocationData, entry.TaskPool);
    for (const auto& location : _locationsData) AddTo(_locationsDataMap, location, location);
}

Ptr<TaskPool> TaskLocationsConfig::GetTaskPool(std::string_view locationId) const {
    return FindIn(_taskPoolsMap, locationId);
}
Ptr<TaskLocationData> TaskLocationsConfig::GetLocationData(std::string_view locationId) const {
    return FindIn(_locationsDataMap, locationId);
}

Ptr<TaskData> TaskLocationsConfig::GetTransitionData(const Ptr<TaskLocationData>& from,
                                                     const Ptr<TaskLocationData>& to) const {
    // Two empty pointers are equal too, so they also throw, with empty names in the message.
    if (from == to) {
        const std::string name = from ? from->LocationName() : "";
        throw std::invalid_argument("FromLocation " + name + " and ToLocation " + name + " are same.");
    }
    struct Reached {
        TaskLocationData* Location;
        Ptr<TaskData> FirstStep;
    };
    // In the order in which they are reached, so the first way found is a shortest one.
    std::vector<Reached> reached{{from.Get(), nullptr}};
    for (size_t next = 0; next < reached.size(); ++next) {
        // A copy, because push_back below may move the vector's elements while this one is still
        // in use.
        const Reached here = reached[next];
        for (const LocationTransition& transition : _locationsTransitions) {
            TaskLocationData* there = transition.ToLocation.Get();
            if (!there || !transition.FromLocation || transition.FromLocation.Get() != here.Location) continue;
            // No location enters the list twice, which ends the search even where ways run in
            // circles.
            if (std::ranges::find(reached, there, &Reached::Location) != reached.end()) continue;
            // Ways out of the start set the first step, and later ones hand it on. With ways A to
            // B and B to C, asking for A to C returns the task of A to B.
            const Ptr<TaskData> firstStep = next == 0 ? transition.Data : here.FirstStep;
            if (there == to.Get()) return firstStep;
            reached.push_back({there, firstStep});
        }
    }
    return nullptr;
}

}  // namespace game
