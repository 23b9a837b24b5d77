#pragma once

#include "game/tasks/BaseSubtask.h"
#include "game/tasks/TaskData.h"

namespace game {

class IGachaSaveHandler;
class SquadGachaInfoHandler;

/// Until cards of somebody fly in. Who had closed the game by then has them all the same.
class RollGachaSubtask final : public BaseSubtask {
public:
    RollGachaSubtask(const std::string& taskId, std::string objectId, Container& container);
    bool CanAutoComplete() override;
    void Hint(TaskHintType type) override;

private:
    void Initialize() override;
    void Complete() override;
    SquadService& _squad;
    SquadGachaInfoHandler& _pulls;
    IGachaSaveHandler& _saves;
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
