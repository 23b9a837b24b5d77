/*
 * Keeps task objects in one map per kind, each keyed by id. Add and Remove refuse an object
 * without an id and log a warning, while Find and Group come back empty for a kind that was never
 * registered. An object's id must be the same at Remove as it was at Add, or its entry stays.
 */
#include "game/tasks/TaskObjectsRegistry.h"

namespace game {

namespace {

void WarnOfMissingId(std::string_view attempt, const std::type_info& kind, const Ref<ITaskObject>& taskObject) {
    // An ITaskObject need not be a component; the cast gives nothing then, and the message does
    // without the owner's name.
    const Ref<Component> component = Cast<Component>(taskObject);
    Log::Warning(std::string(attempt) + std::string(NameOfType(kind)) + " with null/empty Id! " +
                 (component ? "Object: " + component->Owner().Name() : "It is no component of a scene") +
                 ". Skipping registration to avoid exception.");
}

}  // namespace

void TaskObjectsRegistry::Add(const std::type_info& kind, const Ref<ITaskObject>& taskObject) {
    const std::string id = taskObject->ID();
    if (id.empty()) {
        return WarnOfMissingId("[TaskObjectsRegistry] Attempting to register taskObject of type ", kind, taskObject);
    }
    // The first object under an id keeps its place: try_emplace leaves it alone, and a later one
    // isn't added.
    _registry[kind].try_emplace(id, taskObject);
}

void TaskObjectsRegistry::Remove(const std::type_info& kind, const Ref<ITaskObject>& taskObject) {
    const std::string id = taskObject->ID();
    if (id.empty()) {
        return WarnOfMissingId("TaskObjectsRegistry attempting to unregister taskObject of type ", kind, taskObject);
    }
    const auto objects = _registry.find(kind);
    if (objects == _registry.end()) return;
    // Another one of the same id may stand there: it stays.
    const auto entry = objects->second.find(id);
    if (entry != objects->second.end() && entry->second == taskObject) objects->second.erase(entry);
}

Ref<ITaskObject> TaskObjectsRegistry::Find(const std::type_info& kind, std::string_view id) const {
    const auto objects = _registry.find(kind);
    if (objects == _registry.end()) return {};
    const auto entry = objects->second.find(id);
    return entry == objects->second.end() ? Ref<ITaskObject>() : entry->second;
}

std::vector<Ref<ITaskObject>> TaskObjectsRegistry::Group(const std::type_info& kind) const {
    std::vector<Ref<ITaskObject>> group;
    const auto objects = _registry.find(kind);
    if (objects == _registry.end()) return group;
    for (const auto& [id, taskObject] : objects->second) {
        // An empty Ref is left out here, whereas Find hands back an entry as it is.
        if (taskObject) group.push_back(taskObject);
    }
    return group;
}

}  // namespace game
