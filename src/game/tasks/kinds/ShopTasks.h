#pragma once

#include "game/lootbox/LootboxType.h"
#include "game/tasks/TaskData.h"
#include "game/tasks/steps/FirstShopRollSubtasks.h"

// What is opened in the shop.

namespace game {

/// Open chests of one kind.
class OpenLootboxTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    LootboxType _lootboxType = LootboxType::Common;
    int _count = 3;
    DECLARE_REFLECTION(OpenLootboxTaskData, TaskData)
};

/// Make calls for units, each with one of these boxes.
class OpenShardTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    std::vector<std::string> _boxIds;
    int _count = 3;
    DECLARE_REFLECTION(OpenShardTaskData, TaskData)
};

/// Make the first call for a unit, led by the hand: into the shop, and out again.
class GachaFirstShopRollTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    GachaFirstShopRollTutorialData _tutorialData;
    DECLARE_REFLECTION(GachaFirstShopRollTaskData, TaskData)
};

}  // namespace game
