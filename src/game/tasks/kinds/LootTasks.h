#pragma once

#include "game/tasks/StagedTask.h"
#include "game/tasks/TaskData.h"
#include "game/tasks/TutorialDismissHandler.h"
#include "game/tasks/hints/PointerVisibilityHandler.h"
#include "game/tasks/steps/LootSubtasks.h"

namespace game {

/// Break a group of things; those that are gone count. Who has too weak a tool for them is led to the workshop first.
/// The lesson, if she needs one, follows her first blow on anything.
class LootableDestroyTask final : public StagedTask, public IPointerTaskObjectsProvider {
public:
    LootableDestroyTask(std::string id, TaskInfo info, const std::vector<Ref<LootableTaskObject>>& lootables,
                        const Ref<PlayerCharacterController>& hero, const StepServices& services,
                        Ptr<TutorialDismissHandler> lesson = {});
    const std::vector<Ref<PointerTaskObject>>& GetPointerTaskObjects() const override { return _pointers; }
    void Dispose() override;

private:
    void Initialize() override;
    /// From the workshop she is led on to the next step.
    void AddToolStages(int level, const StepServices& services, const Ptr<ISubtask>& next);

    std::vector<Ref<PointerTaskObject>> _pointers;
    Ref<PlayerCharacterController> _hero;
    Ptr<TutorialDismissHandler> _lesson;
    Subscriptions _firstBlow;
};

/// Things that are named one by one.
class LootableDestroyTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    std::vector<unsigned> _lootablesID;
    bool _enableTutorial = false;
    BaseTutorialData _tutorialData;
    DECLARE_REFLECTION(LootableDestroyTaskData, TaskData)
};

/// Everything in an area. One that isn't in the scene counts as done. Its lesson is about the tool's double damage, for
/// those who have never had it.
class AreaLootableDestroyTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    std::string _lootableAreaID;
    bool _enableTutorial = false;
    BaseTutorialData _tutorialData;
    DECLARE_REFLECTION(AreaLootableDestroyTaskData, TaskData)
};

/// Hit any one of these, even in vain.
class LootableHitTask final : public StagedTask, public IPointerTaskObjectsProvider {
public:
    LootableHitTask(std::string id, TaskInfo info, const std::vector<LootableHitData>& lootables,
                    const Ref<PlayerCharacterController>& hero, const StepServices& services);
    const std::vector<Ref<PointerTaskObject>>& GetPointerTaskObjects() const override { return _pointers; }

private:
    std::vector<Ref<PointerTaskObject>> _pointers;
};

class LootableHitTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    std::vector<LootableHitData> _lootables;
    DECLARE_REFLECTION(LootableHitTaskData, TaskData)
};

class PickupItemTask final : public StagedTask {
public:
    PickupItemTask(std::string id, TaskInfo info, const std::vector<std::string>& items, const StepServices& services,
                   Ptr<TutorialDismissHandler> lesson = {});
    void Dispose() override;

private:
    void Initialize() override;
    Ptr<TutorialDismissHandler> _lesson;
};

class PickupItemTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    std::vector<std::string> _pickupItemsID;
    bool _enableTutorial = false;
    BaseTutorialData _tutorialData;
    DECLARE_REFLECTION(PickupItemTaskData, TaskData)
};

}  // namespace game
