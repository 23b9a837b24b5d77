#pragma once

#include "game/tasks/BaseSubtask.h"
#include "game/tasks/TaskData.h"

namespace game {

class EnemySpawnerTaskObject;

/// Beat a whole group. One that isn't in the scene counts as beaten.
class EnemyKillSubtask final : public BaseSubtask {
public:
    EnemyKillSubtask(const std::string& taskId, Ref<EnemySpawnerTaskObject> group);
    bool CanAutoComplete() override;
    void Hint(TaskHintType type) override;

private:
    void Initialize() override;
    void HandleKilled();
    int CountKilled() const;
    Ref<EnemySpawnerTaskObject> _group;
};

class EnemyKillTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    std::string _enemySpawnerID;
    DECLARE_REFLECTION(EnemyKillTaskData, TaskData)
};

}  // namespace game
