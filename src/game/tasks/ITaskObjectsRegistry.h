#pragma once

#include "game/tasks/ISceneTaskObject.h"

namespace game {

/// Everything in the scene that tasks speak of, by its kind and its id. Each kind is found under its own class only.
class ITaskObjectsRegistry {
public:
    virtual ~ITaskObjectsRegistry() = default;

    /// Of equal ids the first counts. One without an id can't be found, and the log says so.
    template <class T>
    void Register(T& taskObject) {
        Add(typeid(T), Ref<ITaskObject>(taskObject));
    }
    template <class T>
    void Unregister(T& taskObject) {
        Remove(typeid(T), Ref<ITaskObject>(taskObject));
    }

    /// None if there is no such object.
    template <class T>
    Ref<T> TryGetObject(std::string_view id) const {
        return Cast<T>(Find(typeid(T), id));
    }
    /// In the order in which they came.
    template <class T>
    std::vector<Ref<T>> GetObjectsGroup() const {
        std::vector<Ref<T>> group;
        for (const Ref<ITaskObject>& each : Group(typeid(T))) group.push_back(Cast<T>(each));
        return group;
    }

protected:
    virtual void Add(const std::type_info& kind, const Ref<ITaskObject>& taskObject) = 0;
    virtual void Remove(const std::type_info& kind, const Ref<ITaskObject>& taskObject) = 0;
    virtual Ref<ITaskObject> Find(const std::type_info& kind, std::string_view id) const = 0;
    virtual std::vector<Ref<ITaskObject>> Group(const std::type_info& kind) const = 0;
};

}  // namespace game
