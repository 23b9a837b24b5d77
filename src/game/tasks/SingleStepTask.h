#pragma once

#include "game/tasks/StagedTask.h"

namespace game {

/// What most tasks are: one step, which tells their progress and answers their hints.
class SingleStepTask : public StagedTask {
public:
    SingleStepTask(std::string id, TaskInfo info, const Ptr<ISubtask>& step)
        : StagedTask(std::move(id), std::move(info)) {
        AddStage({step});
        AddProgressWriter(step);
        SetHintProvider(Ref<ITaskHintProvider>(*step));
    }
};

}  // namespace game
