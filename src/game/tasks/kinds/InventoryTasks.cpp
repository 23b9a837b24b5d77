/*
 * Builds the three equipment lessons: wearing, improving and merging. Each CreateTask first
 * unlocks what the lesson needs and gives her the missing items, then wraps its own deed in the
 * shared InventoryLessonTask. That task runs its stages in the order added: wait for the unlock,
 * open the inventory, do the deed, close it again. Creating a task therefore changes her inventory
 * before a step has begun.
 */
#include "game/tasks/kinds/InventoryTasks.h"

#include "game/economy/IMilestonesService.h"
#include "game/inventory/IInventoryMergeService.h"
#include "game/inventory/IInventoryService.h"
#include "game/inventory/InventoryCatalogue.h"
#include "game/tasks/StagedTask.h"
#include "game/tasks/steps/WaitFeatureUnlockSubtask.h"

namespace game {

DEFINE_REFLECTION(InventoryItemEquipTaskData, TaskData, _itemData, AS(_tutorialData, "Tutorial"))
DEFINE_REFLECTION(InventoryItemUpgradeTaskData, TaskData, _itemType, _fallbackItemData, AS(_tutorialData, "Tutorial"))
DEFINE_REFLECTION(InventoryMergeTaskData, TaskData, _itemData, AS(_tutorialData, "Tutorial"))
REGISTER_TYPE(InventoryItemEquipTaskData);
REGISTER_TYPE(InventoryItemUpgradeTaskData);
REGISTER_TYPE(InventoryMergeTaskData);

namespace {

/// Into the inventory, the deed, and out again. What is done is done, in whatever way, so a finished deed ends it all.
class InventoryLessonTask final : public StagedTask {
public:
    InventoryLessonTask(const TaskData& data, Container& container, const InventoryLesson& lesson,
                        const Ptr<InventorySubtask>& deed)
        : StagedTask(data.Id(), data.Info()), _deed(deed) {
        // Held in a local because the same step serves twice, as the last stage and as the
        // progress writer.
        const auto close = New<InventoryWindowCloseSubtask>(ID(), lesson);
        AddStage({New<WaitFeatureUnlockSubtask>(ID(), container.Resolve<IFeatureUnlockPresenter>())});
        AddStage({New<InventoryWindowOpenSubtask>(ID(), lesson)});
        AddStage({deed});
        AddStage({close});
        AddProgressWriter(close);
    }

private:
    // Asks the deed alone, so a finished one counts even if the inventory was never opened for
    // this lesson.
    bool CanAutoComplete() override { return _deed->CanAutoComplete(); }
    Ptr<InventorySubtask> _deed;
};

bool HasAny(const IInventoryService& inventory, const auto& isMeant) {
    return std::ranges::any_of(inventory.GetAllItems(), isMeant);
}

/// As many as the merge takes, with what she has.
void GiveParts(Container& container, const InventoryItemData& data) {
    auto& inventory = container.Resolve<IInventoryService>();
    // A sample at the item's own rarity. It serves to ask what a merge would yield and to tell
    // which of her items are alike.
    const Ptr<IInventoryItem> start = inventory.CreateItem(data.ID, {data.Rarity});
    const Ptr<IInventoryItem> result = container.Resolve<IInventoryMergeService>().GetMergeResult(start);
    // The rules are looked up by the rarity of the result, not of the parts. Without a result or
    // rules, she is given nothing.
    const auto* rules = result ? container.Resolve<InventoryCatalogue>().GetMergeRules(result->Rarity()) : nullptr;
    if (!rules) return;
    // If the merge takes 3 and she has 1, she gets 2. If she has 5, this is -2 and the loop below
    // doesn't run; the cast keeps the subtraction signed, since an unsigned one would wrap to a
    // huge number.
    const auto missing = static_cast<std::ptrdiff_t>(rules->Parts.size()) -
                         std::ranges::count_if(inventory.GetAllItems(), [&](const Ref<IInventoryItem>& item) {
                             // The same item at another rarity doesn't count as a part.
                             return item->ID() == data.ID && item->Rarity() == start->Rarity();
                         });
    for (std::ptrdiff_t i = 0; i < missing; ++i) inventory.AddItem(data);
}

}  // namespace

Ptr<ITask> InventoryItemEquipTaskData::CreateTask(Container& container) const {
    auto& inventory = container.Resolve<IInventoryService>();
    inventory.UnlockFeature();
    inventory.UnlockCategory(InventoryCategory::Attachments);
    // Looks for this very item, so another one of the same type doesn't spare her the gift.
    if (!HasAny(inventory, [this](const Ref<IInventoryItem>& item) { return item->ID() == _itemData->ID; })) {
        inventory.AddItem(*_itemData);
    }
    const InventoryLesson lesson(container, _tutorialData);
    return New<InventoryLessonTask>(*this, container, lesson, New<InventoryItemEquipSubtask>(Id(), lesson, _itemData));
}

Ptr<ITask> InventoryItemUpgradeTaskData::CreateTask(Container& container) const {
    auto& inventory = container.Resolve<IInventoryService>();
    inventory.UnlockFeature();
    // Here one item of the right type is enough, whichever it is, and the fallback is added only
    // when there is none.
    if (!HasAny(inventory, [this](const Ref<IInventoryItem>& item) { return item->Data().Type == _itemType; })) {
        inventory.AddItem(*_fallbackItemData);
    }
    const InventoryLesson lesson(container, _tutorialData);
    return New<InventoryLessonTask>(*this, container, lesson,
                                    New<InventoryItemUpgradeSubtask>(Id(), lesson, _itemType));
}

Ptr<ITask> InventoryMergeTaskData::CreateTask(Container& container) const {
    auto& inventory = container.Resolve<IInventoryService>();
    inventory.UnlockFeature();
    inventory.UnlockCategory(_itemData->Category);
    inventory.UnlockCategory(InventoryCategory::Merge);
    // Counting her items can't tell that she has merged already, since the parts go into the
    // merge. The milestone under this task's id can, and stops a second gift.
    if (!InventoryMergeItemsSubtask::HasMerged(container.Resolve<IMilestonesService>(), Id())) {
        GiveParts(container, *_itemData);
    }
    const InventoryLesson lesson(container, _tutorialData);
    return New<InventoryLessonTask>(*this, container, lesson, New<InventoryMergeItemsSubtask>(Id(), lesson, _itemData));
}

}  // namespace game
