#pragma once

#include "game/entities/enemies/StaticEnemyBase.h"
#include "game/tasks/TaskObject.h"

namespace game {

/// An enemy that stands still, under a name that designers give.
class StaticEnemyTaskObject final : public TaskObjectOf<StaticEnemyTaskObject, StaticEnemyBase> {
public:
    std::string ID() const override { return _id; }
    const Ref<StaticEnemyBase>& Enemy() const { return Marked(); }

private:
    std::string _id;
    REFLECT_DERIVED(StaticEnemyTaskObject, TaskObjectOf, AS(_id, "ID"))
};

}  // namespace game
