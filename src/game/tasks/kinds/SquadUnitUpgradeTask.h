/*
 * Declares the subtask that measures the squad's highest level and the data class that creates it
 * with a configured target.
 */
#pragma once

#include "game/tasks/BaseSubtask.h"
#include "game/tasks/TaskData.h"

namespace game {

class ITaskObjectsRegistry;

/// Any unit of the squad at that level.
class SquadUnitUpgradeSubtask final : public BaseSubtask {
public:
    SquadUnitUpgradeSubtask(const std::string& taskId, SquadService& squad, ITaskObjectsRegistry& objects,
                            int targetLevel);
    // Reads the levels afresh instead of the stored progress, so the answer doesn't depend on
    // Initialize having run.
    bool CanAutoComplete() override { return HighestLevel() >= TargetProgress(); }
    /// Leads to the crew's button.
    void Hint(TaskHintType type) override;

private:
    void Initialize() override;
    int HighestLevel() const;
    // Both services are held by reference and must outlive the subtask.
    SquadService& _squad;
    ITaskObjectsRegistry& _objects;
};

class SquadUnitUpgradeTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    int _targetLevel = 10;
    DECLARE_REFLECTION(SquadUnitUpgradeTaskData, TaskData)
};

}  // namespace game
