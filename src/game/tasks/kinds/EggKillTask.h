#pragma once

#include "game/tasks/BaseSubtask.h"
#include "game/tasks/TaskData.h"

namespace game {

class EggSpawnerTaskObject;

/// Destroy an egg. One that isn't in the scene counts as destroyed.
class EggKillSubtask final : public BaseSubtask {
public:
    EggKillSubtask(const std::string& taskId, Ref<EggSpawnerTaskObject> egg);
    bool CanAutoComplete() override;
    void Hint(TaskHintType type) override;

private:
    void Initialize() override;
    Ref<EggSpawnerTaskObject> _egg;
};

class EggKillTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    std::string _spawnerID;
    DECLARE_REFLECTION(EggKillTaskData, TaskData)
};

}  // namespace game
