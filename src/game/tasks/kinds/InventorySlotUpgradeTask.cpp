#include "game/tasks/kinds/InventorySlotUpgradeTask.h"

#include "game/economy/payment/PayData.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/inventory/IInventoryService.h"
#include "game/inventory/IInventoryUpgradesService.h"
#include "game/inventory/InventoryEvents.h"
#include "game/loot/LootableEvents.h"
#include "game/messaging/IMessagingService.h"
#include "game/tasks/BaseSubtask.h"
#include "game/tasks/SingleStepTask.h"
#include "game/tasks/TaskEvents.h"

namespace game {

DEFINE_REFLECTION(InventorySlotUpgradeTaskData, TaskData, _itemType, _targetLevel)
REGISTER_TYPE(InventorySlotUpgradeTaskData);

namespace {

class InventorySlotUpgradeSubtask final : public BaseSubtask {
public:
    InventorySlotUpgradeSubtask(const std::string& taskId, InventoryItemType slot, int level, Container& container)
        : BaseSubtask(taskId, std::max(1, level)),
          _slot(slot),
          _upgrades(container.Resolve<IInventoryUpgradesService>()),
          _inventory(container.Resolve<IInventoryService>()),
          _resources(container.Resolve<IResourcesService>()),
          _messages(container.Resolve<IMessagingService>()) {}
    bool CanAutoComplete() override { return _upgrades.GetUpgradeLevel(_slot) >= TargetProgress(); }
    void Hint(TaskHintType type) override;
    void Dispose() override {
        BaseSubtask::Dispose();
        _upgrades.SaveFor(_slot, 0);
    }

private:
    void Initialize() override {
        _upgrades.SaveFor(_slot, TargetProgress());
        SetInitialProgress(_upgrades.GetUpgradeLevel(_slot));
        Heard.Add(_upgrades.OnUpgraded, Bind(this, [this](InventoryItemType slot) {
                      if (slot == _slot) UpdateProgress(_upgrades.GetUpgradeLevel(_slot));
                  }));
    }
    InventoryItemType _slot;
    IInventoryUpgradesService& _upgrades;
    IInventoryService& _inventory;
    IResourcesService& _resources;
    IMessagingService& _messages;
};

/// Opens what she wears there, or the inventory when that is nothing. Who can't pay is shown where there is more.
void InventorySlotUpgradeSubtask::Hint(TaskHintType type) {
    if (type != TaskHintType::Manual) return;
    for (const Ptr<IPayData>& part : _upgrades.GetUpgradeCost(_slot)) {
        const auto price = Cast<ResourcePayData>(part);
        if (!price || _resources.GetResourceCount(price->ResourceData()) >= price->GetAmount()) continue;
        return _messages.Publish(SearchResourceMessage{.Resource = price->ResourceData()});
    }
    if (const Ref<IInventoryItem> worn = _inventory.GetEquippedItem(_slot)) {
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
