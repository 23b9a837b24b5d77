/*
 * Declares the store behind ITaskObjectsRegistry, whose private overrides are reached through that
 * interface.
 */
#pragma once

#include "engine/data/OrderedMap.h"
#include "game/tasks/ITaskObjectsRegistry.h"

namespace game {

class TaskObjectsRegistry final : public Object, public ITaskObjectsRegistry {
private:
    void Add(const std::type_info& kind, const Ref<ITaskObject>& taskObject) override;
    void Remove(const std::type_info& kind, const Ref<ITaskObject>& taskObject) override;
    Ref<ITaskObject> Find(const std::type_info& kind, std::string_view id) const override;
    std::vector<Ref<ITaskObject>> Group(const std::type_info& kind) const override;

    // Kind first, then id, so that objects of different kinds may share an id.
    std::unordered_map<std::type_index, OrderedMap<std::string, Ref<ITaskObject>>> _registry;
};

}  // namespace game
