#pragma once

#include "game/tasks/BaseSubtask.h"
#include "game/tasks/TaskData.h"

namespace game {

/// Until cards of a unit fly in.
class RollGachaSubstask final : public BaseSubtask {
public:
    RollGachaSubstask(const std::string& taskId, SquadService& squad, ITaskObjectsRegistry& objects,
                      std::string objectId);
    bool CanAutoComplete() override { return false; }
    void Hint(TaskHintType type) override;

private:
    void Initialize() override;
    SquadService& _squad;
    ITaskObjectsRegistry& _objects;
    std::string _objectId;
};

class RollGachaUnitTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    std::string _simpleTaskObjectId;  // where the roll is made
    DECLARE_REFLECTION(RollGachaUnitTaskData, TaskData)
};

}  // namespace game
