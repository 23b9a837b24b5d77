#pragma once

#include "game/inventory/InventoryItemData.h"
#include "game/tasks/TaskData.h"
#include "game/tasks/steps/InventorySubtasks.h"

// The lessons about equipment. Each gives what it takes, once: who has learnt it already gets nothing.

namespace game {

/// Wear this thing. It brings the equipment itself.
class InventoryItemEquipTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    Ptr<InventoryItemData> _itemData;
    InventoryTaskTutorialData _tutorialData;
    DECLARE_REFLECTION(InventoryItemEquipTaskData, TaskData)
};

/// Improve what is worn in this place for the first time.
class InventoryItemUpgradeTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    InventoryItemType _itemType = InventoryItemType::RangeWeapon;
    Ptr<InventoryItemData> _fallbackItemData;  // hers if she has nothing for it
    InventoryTaskTutorialData _tutorialData;
    DECLARE_REFLECTION(InventoryItemUpgradeTaskData, TaskData)
};

/// Make one better thing out of several of this kind.
class InventoryMergeTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    Ptr<InventoryItemData> _itemData;
    InventoryTaskTutorialData _tutorialData;
    DECLARE_REFLECTION(InventoryMergeTaskData, TaskData)
};

}  // namespace game
