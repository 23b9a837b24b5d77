#pragma once

#include "game/tasks/StagedTask.h"
#include "game/tasks/TaskData.h"
#include "game/tasks/hints/PointerVisibilityHandler.h"

namespace game {

class LootableTaskObject;
class PlayerCharacterController;
struct StepServices;

/// Break a group of things. Who has too weak a tool for them is led to the workshop first.
class LootableDestroyTask final : public StagedTask, public IPointerTaskObjectsProvider {
public:
    LootableDestroyTask(std::string id, TaskInfo info, const std::vector<Ref<LootableTaskObject>>& lootables,
                        const Ref<PlayerCharacterController>& hero, const StepServices& services);
    std::vector<Ref<PointerTaskObject>> GetPointerTaskObjects() const override { return _pointers; }

private:
    void AddToolStages(int level, const StepServices& services);
    std::vector<Ref<PointerTaskObject>> _pointers;
};

/// Everything in an area. One that isn't in the scene counts as done.
class AreaLootableDestroyTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    std::string _lootableAreaID;
    DECLARE_REFLECTION(AreaLootableDestroyTaskData, TaskData)
};

class PickupItemTask final : public StagedTask {
public:
    PickupItemTask(std::string id, TaskInfo info, const std::vector<std::string>& items, const StepServices& services);
};

class PickupItemTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    std::vector<std::string> _pickupItemsID;
    DECLARE_REFLECTION(PickupItemTaskData, TaskData)
};

}  // namespace game
