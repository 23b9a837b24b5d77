#pragma once

#include "game/inventory/InventoryItem.h"
#include "game/tasks/TaskData.h"

namespace game {

/// Improve what is worn in one place, up to that level.
class InventorySlotUpgradeTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    InventoryItemType _itemType = InventoryItemType::RangeWeapon;
    int _targetLevel = 15;
    DECLARE_REFLECTION(InventorySlotUpgradeTaskData, TaskData)
};

}  // namespace game
