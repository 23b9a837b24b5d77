#pragma once

#include "game/tasks/SingleStepTask.h"
#include "game/tasks/hints/PointerVisibilityHandler.h"

namespace game {

/// Beat all who belong to one thing of the scene: arrows hang over them.
class GroupKillTask final : public SingleStepTask, public IPointerTaskObjectsProvider {
public:
    GroupKillTask(std::string id, TaskInfo info, const Ptr<ISubtask>& kill, Ref<PointerTaskObject> group)
        : SingleStepTask(std::move(id), std::move(info), kill), _group{std::move(group)} {}
    const std::vector<Ref<PointerTaskObject>>& GetPointerTaskObjects() const override { return _group; }

private:
    std::vector<Ref<PointerTaskObject>> _group;
};

}  // namespace game
