/*
 * Builds the task to raise one equipment slot to a given level, with that level as the step's
 * progress. The step reads the level when it starts, then again after an upgrade of its slot. Its
 * hint opens windows through events.
 */
#include "game/tasks/kinds/InventorySlotUpgradeTask.h"

#include "game/inventory/IInventoryService.h"
#include "game/inventory/IInventoryUpgradesService.h"
#include "game/inventory/InventoryEvents.h"
#include "game/tasks/BaseSubtask.h"
#include "game/tasks/SingleStepTask.h"
#include "game/tasks/TaskEvents.h"

namespace game {

DEFINE_REFLECTION(InventorySlotUpgradeTaskData, TaskData, _itemType, _targetLevel)
REGISTER_TYPE(InventorySlotUpgradeTaskData);

namespace {

class InventorySlotUpgradeSubtask final : public BaseSubtask {
public:
    // A target level below 1 is raised to 1. With a target of 15 and a slot at 12, the step starts
    // at 12 of 15.
    InventorySlotUpgradeSubtask(const std::string& taskId, InventoryItemType slot, int level, Container& container)
        : BaseSubtask(taskId, std::max(1, level)),
          _slot(slot),
          _upgrades(container.Resolve<IInventoryUpgradesService>()),
          _inventory(container.Resolve<IInventoryService>()) {}
    bool CanAutoComplete() override { return _upgrades.GetUpgradeLevel(_slot) >= TargetProgress(); }
    void Hint(TaskHintType type) override;

private:
    void Initialize() override {
        SetInitialProgress(_upgrades.GetUpgradeLevel(_slot));
        Heard.Add(_upgrades.OnUpgraded, Bind(this, [this](InventoryItemType slot) {
                      // Upgrades of other slots are passed over. The level is read anew, so a jump
                      // of several levels counts in full.
                      if (slot == _slot) UpdateProgress(_upgrades.GetUpgradeLevel(_slot));
                  }));
    }
    InventoryItemType _slot;
    IInventoryUpgradesService& _upgrades;
    IInventoryService& _inventory;
};

/// Opens what she wears there, or the inventory when that is nothing.
void InventorySlotUpgradeSubtask::Hint(TaskHintType type) {
    // Hints she didn't ask for do nothing, so no window opens by itself.
    if (type != TaskHintType::Manual) return;
    if (const Ref<IInventoryItem> worn = _inventory.GetEquippedItem(_slot)) {
        // The inventory opens first, on the category of the worn item, and the item's own window
        // follows.
        EventHolder<InventoryEvents::Windows::OnInventoryWindowOpen>::CallEvent({worn->Data().Category});
        EventHolder<InventoryEvents::Windows::OnItemWindowOpen>::CallEvent({worn});
        return;
    }
    EventHolder<InventoryEvents::Windows::OnInventoryWindowOpen>::CallEvent({});
}

}  // namespace

Ptr<ITask> InventorySlotUpgradeTaskData::CreateTask(Container& container) const {
    return New<SingleStepTask>(Id(), Info(),
                               New<InventorySlotUpgradeSubtask>(Id(), _itemType, _targetLevel, container));
}

}  // namespace game
