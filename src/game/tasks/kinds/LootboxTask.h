/*
 * Declares the task of opening one lootbox and the data that designers fill in for it. The data
 * creates the task with its ids and the container, from which the task takes the services it keeps
 * as references; these have to outlive it.
 */
#pragma once

#include "game/guidance/Hand.h"
#include "game/tasks/BaseTask.h"
#include "game/tasks/TaskData.h"

namespace game {

class ILootboxService;
class LootboxSpawnerSaveHandler;

/// Open a certain chest, and look at what was in it. The hand shows how, at any chest.
class LootboxTask final : public BaseTask {
public:
    LootboxTask(std::string id, TaskInfo info, std::string lootboxID, std::string clickTutorialID,
                Container& container);
    void Hint(TaskHintType type) override;
    void Dispose() override;

private:
    bool CanAutoComplete() override;
    void Initialize() override;

    std::string _lootboxID;
    std::string _clickTutorialID;
    ITaskObjectsRegistry& _registry;
    IMessagingService& _messagingService;
    Hand _hand;
    LootboxSpawnerSaveHandler& _saves;
    ILootboxService& _lootboxes;
    // Grows while the task runs: the right box's opening adds a subscription for the window's
    // closing.
    Subscriptions _heard;
};

class LootboxTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    std::string _lootboxSaveID;
    std::string _clickTutorialID;
    DECLARE_REFLECTION(LootboxTaskData, TaskData)
};

}  // namespace game
